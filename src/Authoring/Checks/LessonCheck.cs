using System.Text.RegularExpressions;

namespace Spirefold.Authoring;

/// <summary>Asks whether lessons can be held as they are written.</summary>
internal static partial class LessonCheck
{
    /// <summary>Nobody reads more while there is a city to look at.</summary>
    private const int MostWords = 14;

    public static IEnumerable<string> FindMistakes(PackageContents package) =>
        from lesson in package.Records.EnumerateDataByType<ProtoFTUE>()
        where lesson.startState != ProtoFTUE.kStartState_None
        from step in lesson.actions ?? []
        from mistake in FindMistakes(package, step)
        select $"{lesson.id}, {step.actionType}: {mistake}";

    private static IEnumerable<string> FindMistakes(PackageContents package, ProtoAction step)
    {
        // No arguments are saved as none at all.
        step.args ??= [];
        var controller = ProtoActionHelper.Create(step.actionType);
        return
        [
            .. controller is ErrorAction ? ["There is no such step."] : Array.Empty<string>(),
            .. controller.Validate(package.Records, step).Select(static e => $"{e.Identifier} {e.BadValue} {e.Message}."),
            .. controller.FindLocators(step).SelectMany(static l => l.Id!.Split('/')).Where(name => !package.HasObject(RowNumber().Replace(name, ""))).Select(static name => $"Nothing is called {name}."),
            .. controller is ShowToast or StartShowToastOnPointerDown ? FindMistakes(step.args![0]) : [],
        ];
    }

    private static IEnumerable<string> FindMistakes(string speech) =>
        !LessonTexts.Bundle.Texts.TryGetValue(speech, out var text) ? [$"{speech} is no text."]
        : text.Value.Split(' ').Length > MostWords ? [$"{speech} has more than {MostWords} words."]
        : [];

    /// <summary>Lists number what they show.</summary>
    [GeneratedRegex(@"_\d\d$")]
    private static partial Regex RowNumber();
}
