using System.Globalization;
using Quarn.Core.QLogger;
using Spirefold.Authoring;
using Spirefold.Authoring.Play;
using Spirefold.Authoring.Sounds;
using Spirefold.Engine;

// The same package on every computer.
CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
using var host = new HeadlessHost();

// --play FOLDER: instead, lets the simulated player play a month, and leaves saved games there. --fortune NUMBER gives other luck, --weeks NUMBER more time.
if (args.SkipWhile(static a => a != "--play").ElementAtOrDefault(1) is { } playFolder)
{
    Config.Current = new Config(Array.Empty<Config.LogConfig>());
    int NumberAfter(string option) => args.SkipWhile(a => a != option).Skip(1).Select(static n => int.Parse(n, CultureInfo.InvariantCulture)).FirstOrDefault();
    Console.WriteLine(PlayedCities.Play(GameData.Read(), playFolder, NumberAfter("--fortune"), NumberAfter("--weeks")));
    return 0;
}

// --sounds FOLDER: instead, writes every sound as a file of its own.
if (args.SkipWhile(static a => a != "--sounds").ElementAtOrDefault(1) is { } soundFolder)
{
    SoundBundle.WriteFiles(soundFolder);
    return 0;
}

// --drops FOLDER: instead, writes how every ball falls in the drop game.
if (args.SkipWhile(static a => a != "--drops").ElementAtOrDefault(1) is { } dropFolder)
{
    DropBoards.WriteReports(dropFolder);
    return 0;
}

ContentPackage? package = null;
IReadOnlyList<string> mistakes;
try
{
    package = BuildPackage();
    mistakes = ContentCheck.FindMistakes(new PackageContents(package));
}
catch (Exception exception)
{
    // A sentence for authors, or a fault whose place counts.
    mistakes = [exception.GetBaseException() is InvalidDataException mistake ? mistake.Message : exception.GetBaseException().ToString().ReplaceLineEndings("")];
}

foreach (var mistake in mistakes)
{
    // In the form in which the build counts it as an error.
    Console.Error.WriteLine($"Authoring : error : {mistake}");
}

if (mistakes.Count > 0)
{
    return 1;
}

package!.Save(PackageFolder.Path);
return 0;

// --cache FILE: keeps there what takes longest to work out.
ContentPackage BuildPackage()
{
    using var cache = args.SkipWhile(static a => a != "--cache").ElementAtOrDefault(1) is { } path ? new WorkCache(path) : null;
    return ContentPackage.Build();
}
