/*
 * Runs the local game server as a process of its own, so that several games can share one world.
 * It builds game data, storage and services, puts them behind OnlineServices and OnlineChannel,
 * prints the settings with which games connect, and then waits for a signal to end.
 */
using System.Runtime.InteropServices;
using Quarn.Qdk.Services.Vantle;
using Spirefold;
using Spirefold.Online;
using DeviceFileSystem = Quarn.Core.Util.FileSystem;

// dotnet run --project tests/Online [PORT [FOLDER [CHANNEL]]]
var port = args.Length > 0 ? int.Parse(args[0]) : 8080;
// Created if missing, and made a full path.
var folder = Directory.CreateDirectory(args.Length > 1 ? args[1] : "online").FullName;
var gameData = new LocalGameData();
var storage = new LocalStorage(new LocalStorageFiles(folder, new DeviceFileSystem())) { Residents = new LocalResidents(gameData.Read, new DefaultTimeContext()) };
var server = new LocalGameServer(GameEnvironment.Current.BaseEndpointUrl, gameData.Database, storage) { Prepare = () => gameData.Read() };
var services = new LocalServices(server, storage) { SendCode = static (address, code) => Console.WriteLine($"To {address}: {code}") };
using var online = new OnlineServices(services, port);
using var channel = new OnlineChannel(services, args.Length > 2 ? int.Parse(args[2]) : VantleSettings.DefaultPort);
// The channel's port is mentioned just when it differs from the default that games use anyway.
var settings = $"SPIREFOLD_SERVICE_URL={online.Url}" + (channel.Port == VantleSettings.DefaultPort ? "" : $" SPIREFOLD_CHANNEL_PORT={channel.Port}");
Console.WriteLine($"Open games with {settings} and a --data folder each. Codes for e-mail addresses appear here. Ctrl+C or kill ends.");
var ended = new TaskCompletionSource();
using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);

// The terminal from which it was started may close.
using var hangUp = PosixSignalRegistration.Create(PosixSignal.SIGHUP, static signal => signal.Cancel = true);
// Keeps the process alive; afterwards the using declarations close channel and services in reverse
// order.
await ended.Task;

void End(PosixSignalContext signal)
{
    // Cancels the signal's default, which would kill the process before the main code gets past
    // its wait and cleans up.
    signal.Cancel = true;
    // A second signal finds the task completed already, and the Try form then does nothing instead
    // of throwing.
    ended.TrySetResult();
}
