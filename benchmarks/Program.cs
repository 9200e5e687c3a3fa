using BenchmarkDotNet.Running;
using Spirefold.Benchmarks.Device;

if (args is ["machine"])
{
    MachineRun.Run();
}
else
{
    BenchmarkSwitcher.FromAssembly(typeof(Program).Assembly).Run(args is [] ? ["--filter", "*"] : args);
}
