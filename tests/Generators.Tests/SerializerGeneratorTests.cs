/*
 * Runs SerializerGenerator in memory over small contract sources and checks its errors and its
 * caching. One test pastes a wrong declaration into a class and expects a single error with a
 * given id and text. The other runs the same driver again after an edit and reads the tracked
 * "Contracts" step to see which contracts were computed anew. Compile builds the compilation,
 * Replace swaps its first source, and Driver turns on the tracking that ChangedContracts reads.
 */
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Spirefold.Generators;

namespace Generators.Tests;

public class SerializerGeneratorTests
{
    /// <summary>
    /// Holds a plain method beside the contract member, so a test can change a body and leave the
    /// contract alone. "File" occurs once, so replacing it renames just the property.
    /// </summary>
    private const string Sound =
        """
        [ProtoContract] public class Sound
        {
            [ProtoMember(1)] public string File { get; set; }
            public int Played() => 1;
        }
        """;

    /// <summary>
    /// Refers to Sound as the type of a member, which shows whether a change inside Sound spills
    /// over to a class that merely uses it.
    /// </summary>
    private const string Song = "[ProtoContract] public class Song { [ProtoMember(1)] public Sound[] Sounds; }";

    /// <summary>
    /// The runtime's own list of the assemblies that the test process may load, so the parsed
    /// sources resolve against the same ones.
    /// </summary>
    private static readonly MetadataReference[] References =
    [
        .. ((string)AppContext.GetData("TRUSTED_PLATFORM_ASSEMBLIES")!).Split(Path.PathSeparator).Select(path => MetadataReference.CreateFromFile(path)),
    ];

    /// <summary>
    /// The members land between the braces of class Sound. The rows that begin with a closing brace
    /// end Sound early and open a second class, which the template's last brace then closes.
    /// </summary>
    [Theory]
    [InlineData("[ProtoMember(2)] public int A; [ProtoMember(2)] public int B;", "PROTO01", "Sound.B: field number 2 already belongs to A")]
    [InlineData("[ProtoMember(0)] public int A;", "PROTO02", "Sound.A: field number 0 is not between 1 and 536870911")]
    [InlineData("[ProtoMember(1)] public decimal A;", "PROTO03", "Sound.A: values of type decimal can't be part of a message")]
    [InlineData("[ProtoMember(1)] public System.Uri[] A;", "PROTO03", "Sound.A: values of type System.Uri[] can't be part of a message")]
    [InlineData("[ProtoMember(1)] public int A { get; }", "PROTO04", "Sound.A must be an instance member that the whole assembly can read and assign")]
    [InlineData("public Sound(int a) { }", "PROTO05", "Sound needs a constructor without arguments that the whole assembly can call")]
    [InlineData("} [ProtoContract] public class Loop : Sound {", "PROTO06", "Loop has no [ProtoInclude] on its base class Sound")]
    [InlineData("} [ProtoContract, ProtoInclude(1, typeof(Sound))] public class Song {", "PROTO07", "Song: [ProtoInclude] names Sound, which is no message class derived directly from it")]
    public void AWrongDeclarationIsAnErrorThatNamesIt(string members, string id, string message)
    {
        var compilation = Compile($"[ProtoContract] public class Sound {{ {members} }}");
        Driver().RunGeneratorsAndUpdateCompilation(compilation, out _, out var diagnostics);
        var error = Assert.Single(diagnostics);
        Assert.Equal((id, message, DiagnosticSeverity.Error), (error.Id, error.GetMessage(), error.Severity));
        // An error without a place has an empty span, so this demands that it points at source
        // text.
        Assert.True(error.Location.SourceSpan.Length > 0);
    }

    [Fact]
    public void OnlyAClassWhoseMembersChangedIsWrittenAnew()
    {
        // Running returns a new driver that holds the cache and leaves the old one as it was. Both
        // later runs start from this one, so each is compared with the first sources.
        var before = Compile(Sound, Song);
        var driver = Driver().RunGenerators(before);

        var otherBody = Replace(before, Sound.Replace("=> 1", "=> 1 + 1"));
        Assert.Equal([], ChangedContracts(driver.RunGenerators(otherBody)));

        // The member's name is part of the contract, so Sound counts as changed, while Song, which
        // names just the type, does not.
        var otherMember = Replace(before, Sound.Replace("File", "Path"));
        Assert.Equal(["Sound"], ChangedContracts(driver.RunGenerators(otherMember)));
    }

    private static GeneratorDriver Driver() => CSharpGeneratorDriver.Create(
        [new SerializerGenerator().AsSourceGenerator()],
        driverOptions: new GeneratorDriverOptions(IncrementalGeneratorOutputKind.None, trackIncrementalGeneratorSteps: true));

    private static CSharpCompilation Compile(params string[] sources) => CSharpCompilation.Create(
        "Contracts",
        sources.Select(Parse),
        References,
        new CSharpCompilationOptions(OutputKind.DynamicallyLinkedLibrary));

    /// <summary>
    /// Swaps tree 0, so the source to be changed must be the first one given to Compile; the other
    /// tree stays the same instance.
    /// </summary>
    private static CSharpCompilation Replace(CSharpCompilation compilation, string first) =>
        compilation.ReplaceSyntaxTree(compilation.SyntaxTrees[0], Parse(first));

    private static SyntaxTree Parse(string source) => CSharpSyntaxTree.ParseText("using Quarn.Core.ProtoBuf;\n" + source);

    /// <summary>
    /// The name must equal the one under which the generator tracks this step. Cached and unchanged
    /// outputs are left out.
    /// </summary>
    private static IEnumerable<string> ChangedContracts(GeneratorDriver driver) =>
        from step in driver.GetRunResult().Results[0].TrackedSteps["Contracts"]
        from output in step.Outputs
        where output.Reason is IncrementalStepRunReason.Modified or IncrementalStepRunReason.New
        select Name(output.Value);

    /// <summary>
    /// The step's value arrives as a plain object, so its Type is read by reflection;
    /// "global::Sound" becomes "Sound".
    /// </summary>
    private static string Name(object contract) =>
        contract.GetType().GetProperty("Type")!.GetValue(contract)!.ToString()!.Replace("global::", "");
}
