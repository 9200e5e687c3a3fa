/*
 * Runs a special measurement when the arguments name one, and otherwise hands them to
 * BenchmarkDotNet.
 */
using BenchmarkDotNet.Running;
using Spirefold.Benchmarks.Device;

if (args is ["machine"])
{
    MachineRun.Run();
}
else if (args is ["game"])
{
    GameRun.Run();
}
else if (args is ["drag"])
{
    DragRun.Run();
}
else if (args is ["island"])
{
    IslandRun.Run();
}
else if (args is ["start", ..])
{
    StartRun.Run(args.ElementAtOrDefault(1));
}
else
{
    // Without arguments the filter selects every benchmark, which avoids the switcher's prompt.
    BenchmarkSwitcher.FromAssembly(typeof(Program).Assembly).Run(args is [] ? ["--filter", "*"] : args);
}
