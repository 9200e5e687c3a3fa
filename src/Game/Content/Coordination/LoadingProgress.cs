namespace Spirefold;

public readonly record struct LoadingProgress(int LoadStepsCompleted, int TotalLoadSteps);
