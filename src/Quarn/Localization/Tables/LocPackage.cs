using System.Text;

namespace Quarn.Content.QLocalization;

/// <summary>Localized texts by bundle and key, with their words in one block.</summary>
public sealed class LocPackage
{
    private byte[] data;
    private int length;

    public LocPackage()
        : this([])
    {
    }

    internal LocPackage(byte[] stringData) => (data, length) = (stringData, stringData.Length);

    public Dictionary<string, Dictionary<string, LocString>> Bundles { get; } = [];

    /// <summary>UTF-8 texts, each with a 0 at its end.</summary>
    public ReadOnlySpan<byte> StringData => data.AsSpan(0, length);

    public LocString? Find(string bundle, string key) =>
        Bundles.TryGetValue(bundle, out var strings) && strings.TryGetValue(key, out var found) ? found : null;

    /// <summary>Returns the offset by which a <see cref="LocString"/> finds the text.</summary>
    public int AddStringData(string text)
    {
        var offset = length;
        Grow(Encoding.UTF8.GetByteCount(text) + 1);
        Encoding.UTF8.GetBytes(text, data.AsSpan(offset));
        return offset;
    }

    public string GetString(int offset)
    {
        var text = StringData[offset..];
        return Encoding.UTF8.GetString(text[..text.IndexOf((byte)0)]);
    }

    /// <summary>Takes over the other package's texts, which is of no use afterwards. Of a key that both have, its text stays.</summary>
    public void Merge(LocPackage other)
    {
        var offset = length;
        Grow(other.length);
        other.StringData.CopyTo(data.AsSpan(offset));
        foreach (var (bundle, strings) in other.Bundles)
        {
            foreach (var (key, text) in strings)
            {
                Move(text, offset);
                if (Bundles.TryGetValue(bundle, out var known))
                {
                    known[key] = text;
                }
            }

            Bundles.TryAdd(bundle, strings);
        }
    }

    private static void Move(LocString text, int offset)
    {
        text.Value += offset;
        for (var i = 0; i < text.Variations.Length; i++)
        {
            text.Variations[i] = text.Variations[i] with { StringValue = text.Variations[i].StringValue + offset };
        }
    }

    private void Grow(int count)
    {
        length += count;
        if (length > data.Length)
        {
            Array.Resize(ref data, Math.Max(length, data.Length * 2));
        }
    }
}
