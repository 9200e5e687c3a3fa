namespace Spirefold.Authoring;

/// <summary>One advisor's projects, in order, by what each brings.</summary>
/// <param name="FirstScore">The city score that the first one asks for.</param>
internal sealed record ProjectPlan(string Topic, string Points, int FirstScore, params ProtoGrantEntry[][] Rewards);
