namespace Spirefold;

public sealed record StateAnimatorArrayPair(string State, params AnimatorData[] Data);
