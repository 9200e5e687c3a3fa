using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Reflection.PortableExecutable;

namespace Spirefold.Authoring;

/// <summary>All texts that stand in the game's compiled code.</summary>
internal static class CodeWords
{
    public static IReadOnlySet<string> Read() => Words(typeof(ProtoDatabase)).Concat(Words(typeof(GameEnvironment))).ToHashSet();

    private static List<string> Words(Type anyOfAssembly)
    {
        using var file = new PEReader(File.OpenRead(anyOfAssembly.Assembly.Location));
        var code = file.GetMetadataReader();
        var words = new List<string>();
        for (var word = MetadataTokens.UserStringHandle(0); !word.IsNil || words.Count == 0; word = code.GetNextHandle(word))
        {
            words.Add(code.GetUserString(word));
        }

        return words;
    }
}
