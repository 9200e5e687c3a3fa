namespace Spirefold.Engine;

/// <summary>Where an animator stands in a state.</summary>
/// <param name="NormalizedTime">Whole rounds of the clip, and the share of the present one. It goes on past the end of a clip that does not loop.</param>
/// <param name="Length">Seconds that a round takes; times the normalized time, the seconds since the state was entered.</param>
public readonly record struct AnimationStateInfo(string Name, float NormalizedTime, float Length, float Speed, bool Loops);
