/*
 * Supplies damaged JSON texts to the parser tests and checks what reading them costs. All yields
 * long repetitions, then the beginnings of a good text, then random noise and mutations. A test
 * passes each text to AssertSmall together with the read to be measured.
 */
namespace Quarn.Core.JsonUtil;

/// <summary>Texts that no honest peer would send, the same ones in every run.</summary>
internal static class BrokenTexts
{
    private const string Alphabet = "{}[],:\"\\u019.eE+-tfn \n\té\u4e2d\0";

    /// <summary>
    /// Mixes nesting, escapes, an exponent and null, so that cuts and mutations hit all of these.
    /// </summary>
    private const string Good =
        """{"id":"p-17","coins":12345678901,"rate":1.5e-3,"tiles":[{"x":-3,"up":true},{"x":4,"up":null}],"name":"\u00c9lan \"q\"","empty":{}}""";

    public static IEnumerable<string> All()
    {
        foreach (var part in new[] { "[", "{\"\":", "[{\"a\":", "\"", "\\", "1x,", ":", "[}", "{}", "-", "{\"a\":[1,", "]" })
        {
            // Nesting 100,000 deep would exhaust the stack of a reader that recurses without a
            // limit, and .NET cannot catch that.
            yield return string.Concat(Enumerable.Repeat(part, 100_000));
            yield return "[" + string.Concat(Enumerable.Repeat(part, 100_000));
        }

        // Starts with the empty text and stops one character short of the whole.
        for (var length = 0; length < Good.Length; length++)
        {
            yield return Good[..length];
        }

        var random = new Random(7);
        for (var i = 0; i < 20_000; i++)
        {
            yield return i % 4 == 0 ? new string(random.GetItems<char>(Alphabet, random.Next(40))) : Mutate(random);
        }
    }

    /// <summary>Only the expected errors, and no more memory than a tree of the text could need.</summary>
    public static void AssertSmall(string text, Action read, params Type[] errors)
    {
        // Counts this thread only, so parallel tests do not disturb it, but the read must not move
        // to another thread.
        var before = GC.GetAllocatedBytesForCurrentThread();
        try
        {
            read();
        }
        catch (Exception error) when (errors.Contains(error.GetType()))
        {
        }

        // A text of 100,000 characters may cost 6.5 million bytes, exceptions included.
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 100_000 + (64 * text.Length));
    }

    private static string Mutate(Random random)
    {
        var text = Good.ToList();
        // One to four changes, as the upper bound is exclusive. The text is far longer than that,
        // so it never runs empty.
        for (var changes = random.Next(1, 5); changes > 0; changes--)
        {
            var at = random.Next(text.Count);
            var character = Alphabet[random.Next(Alphabet.Length)];
            switch (random.Next(3))
            {
                case 0:
                    text[at] = character;
                    break;
                case 1:
                    text.Insert(at, character);
                    break;
                default:
                    text.RemoveAt(at);
                    break;
            }
        }

        return string.Concat(text);
    }
}
