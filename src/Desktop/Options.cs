using System.Globalization;

namespace Spirefold.Desktop;

/// <summary>What the command line asks for.</summary>
internal sealed record Options(string? DataFolder, long Frames, string? Screenshot)
{
    public const string Usage = """
        --data DIR          keep settings and saved games in DIR
        --frames N          end after N frames
        --screenshot FILE   save the last of these frames as a PNG picture
        """;

    /// <exception cref="ArgumentException">An unknown option, or one without its value.</exception>
    public static Options Parse(string[] arguments)
    {
        var options = new Options(null, long.MaxValue, null);
        for (var i = 0; i < arguments.Length; i += 2)
        {
            var value = i + 1 < arguments.Length ? arguments[i + 1] : throw new ArgumentException($"{arguments[i]} needs a value.");
            options = arguments[i] switch
            {
                "--data" => options with { DataFolder = value },
                "--screenshot" => options with { Screenshot = value },
                "--frames" when long.TryParse(value, CultureInfo.InvariantCulture, out var count) && count > 0 =>
                    options with { Frames = count },
                _ => throw new ArgumentException($"{arguments[i]} {value} is no option."),
            };
        }

        return options is { Screenshot: not null, Frames: long.MaxValue }
            ? throw new ArgumentException("--screenshot needs --frames.")
            : options;
    }
}
