using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Cards;

/// <summary>What the player reads of each step to more city score: a word on the project's card, where that step is enough; a line and a button on its page.</summary>
internal sealed record ScoreSteps(StepKind Kind, string Tag, string Line, string Button, Icon? Icon)
{
    public static IReadOnlyList<ScoreSteps> All { get; } =
    [
        new(StepKind.Merge, "Merge", "{names} merge for {price} coins.", "Merge for +{score}", Pictures.Cup),
        new(StepKind.Build, "Build", "Waits in your storage: {names}", "Build for +{score}", Pictures.Cup),
        new(StepKind.Crate, "Crate", "{names} for {price} coins: +{score} or more", "To the crates", Icons.Store),
        new(StepKind.Land, "", "New land waits for your buildings.", "To the new land", null),
        new(StepKind.House, "", "{names}", "To the storage", null),
        new(StepKind.Coins, "", "{names}", "Get coins", Icons.Coin),
        new(StepKind.Ask, "", "", "To the crates", Icons.Store),
    ];
}
