using Quarn.Core.Net;
using Spirefold;
using Spirefold.Desktop;
using Spirefold.Engine;

Options options;
try
{
    options = Options.Parse(args);
    if (options.DataFolder is { } folder)
    {
        DataFolder.Use(folder);
    }

    // Makes it: where that fails, nothing could be kept, not even a log line about it.
    _ = DataFolder.Path;
}
catch (ArgumentException exception)
{
    FatalMessage.Show($"{exception.Message}\n{Options.Usage}");
    return 2;
}
catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
{
    FatalMessage.Show($"The folder for your city can't be made. {exception.Message}\nTo keep it elsewhere, start the game with --data and another folder.");
    return 2;
}

LogFile.Begin();
if (!ServiceAddress.IsUsable)
{
    FatalMessage.Show("The setting SERVICE_URL is no address. It begins with http:// or https://.");
    return 2;
}

if (!ServiceAddress.IsPrivate)
{
    FatalMessage.Show("The setting SERVICE_URL begins with http://. Whoever listens on the way could take over your city, so it has to begin with https://, unless it leads to this computer.");
    return 2;
}

if (!WindowHost.HasDisplay)
{
    FatalMessage.Show("No window can be opened: there is no display.");
    return 1;
}

using var host = new WindowHost("Spirefold");
host.SetIcon(typeof(Options).Assembly.GetManifestResourceStream("Spirefold.ico")!);
try
{
    GameStart.Begin();
}
catch (Exception exception) when (exception is IOException or BundleException or UnauthorizedAccessException)
{
    FatalMessage.Show($"Spirefold is incomplete. Install it again.\n{exception.Message}");
    return 1;
}

if (options.Screenshot is null)
{
    host.Run(options.Frames);
    return 0;
}

host.Run(options.Frames - 1);
if (host.Capture(options.Screenshot))
{
    return 0;
}

Console.Error.WriteLine($"No picture in {options.Screenshot}: it is blank, or the file can't be written.");
return 1;
