using Quarn.Core.EngineScriptHelper;
using Quarn.Core.EngineUtil;
using Quarn.Core.Util;
using Spirefold.Engine;

namespace Quarn.Tests.Platform;

public class ScriptTests
{
    [Fact]
    public void FindsTheTypesOfTheGame()
    {
        var scripts = EngineAssemblies.GetScriptAssemblies();

        Assert.Equal(typeof(ScriptTests), TypeScanner.FindTypeByName(scripts, nameof(ScriptTests)));
        Assert.Contains(typeof(InMemoryPreferences), TypeScanner.FindInheritedTypes(scripts, typeof(IPreferences)));
        Assert.Null(TypeScanner.FindTypeByName(scripts, nameof(SceneObject)));
        Assert.NotNull(TypeScanner.FindTypeByName(EngineAssemblies.GetScriptAndEngineAssemblies(), nameof(SceneObject)));
    }

    [Fact]
    public void WalksParentsBeforeChildren()
    {
        using var host = new HeadlessHost();
        var root = new SceneObject("root");
        _ = new SceneObject("a1", new SceneObject("a", root) { Active = false });
        _ = new SceneObject("b", root);

        var names = new List<string>();
        SceneObjectUtil.RecurseSceneObjects(root, visited => names.Add(visited.Name));
        var transforms = new List<Transform>();
        SceneObjectUtil.GetComponentsInChildren(root.Transform, transforms);

        Assert.Equal(["root", "a", "a1", "b"], names);
        Assert.Equal(names, transforms.Select(transform => transform.Name));
    }

    [Fact]
    public void RunsCommands()
    {
        // More than a pipe holds, on the output that is read last.
        var loud = Shell("i=0; while [ $i -lt 9000 ]; do echo 0123456789 >&2; i=$((i+1)); done; cat; echo; exit 2", "typed");

        Assert.Equal((2, 9000 * 11), (loud.ExitCode, loud.StdErr?.Length));
        Assert.StartsWith($"typed{Environment.NewLine}0123456789", loud.CombinedOutput);
        Assert.Equal("out", Assert.ThrowsAny<Exception>(() => CommandLine.RunAndThrowOnError("sh", "-c \"echo out; exit 1\"")).Message.Trim());
        Assert.NotNull(CommandLine.Run("no such program", "").Exception);
        Assert.IsType<ArgumentException>(CommandLine.Run("sh", new string('x', 1537)).Exception);
    }

    private static CommandLineResults Shell(string script, string input) =>
        CommandLine.RunSpecific("sh", $"-c \"{script}\"", showCmdWindow: false, input);
}
