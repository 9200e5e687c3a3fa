namespace Spirefold;

/// <summary>What a player reads who lacks city score.</summary>
/// <param name="Now">What to do at once; null for nothing.</param>
/// <param name="Steps">So many like it bring all of it, one after the other; 0 where the coins don't reach that far.</param>
/// <param name="Later">What to save for, where nothing that can be paid helps.</param>
internal readonly record struct ScoreAdvice(ScoreStep? Now, int Steps = 0, ScoreStep? Later = null);
