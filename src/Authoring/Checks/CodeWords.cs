using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Reflection.PortableExecutable;

namespace Spirefold.Authoring;

/// <summary>All texts that stand in the game's compiled code.</summary>
internal static class CodeWords
{
    public static IReadOnlySet<string> Read()
    {
        using var file = new PEReader(File.OpenRead(typeof(ProtoDatabase).Assembly.Location));
        var code = file.GetMetadataReader();
        var words = new HashSet<string>();
        for (var word = MetadataTokens.UserStringHandle(0); !word.IsNil || words.Count == 0; word = code.GetNextHandle(word))
        {
            words.Add(code.GetUserString(word));
        }

        return words;
    }
}
