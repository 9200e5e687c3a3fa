/*
 * Checks that Preferences keep their values on disk from one host to the next. The tests pass one
 * temporary folder to several hosts in turn, each standing for a run of the program, and the end
 * of a host's using block is the end of that run. Damaged files, failed writes and work still
 * under way at the end are covered too.
 */
namespace Spirefold.Engine.Tests;

public sealed class PreferencesTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void ValuesOutliveTheProgramWithTheirTypes()
    {
        // Save isn't called: leaving the block has to be enough to write the values.
        using (new HeadlessHost(dataFolder: folder))
        {
            Preferences.Set("i", int.MinValue);
            Preferences.Set("f", 1f);
            // JSON has no number for infinity, so this value needs a form of its own in the file.
            Preferences.Set("n", float.PositiveInfinity);
            // A quote, a line break and an invisible character must come back unchanged.
            Preferences.Set("t", "\"ü\n\u200b");
            Preferences.Set("gone", 1);
            Preferences.Delete("gone");
        }

        using (new HeadlessHost(dataFolder: folder))
        {
            Assert.Equal(int.MinValue, Preferences.GetInt("i"));
            // A value keeps its type: asked for as an int, the float is as good as missing and the
            // default 7 comes back.
            Assert.Equal((1f, 7), (Preferences.GetFloat("f"), Preferences.GetInt("f", 7)));
            Assert.Equal(float.PositiveInfinity, Preferences.GetFloat("n"));
            Assert.Equal("\"ü\n\u200b", Preferences.GetText("t"));
            Assert.Null(Preferences.GetText("gone", null));
            Assert.False(Preferences.Has("gone"));
        }
    }

    [Theory]
    [InlineData("{\"Ints\":{\"a\":1")]
    [InlineData("{}")]
    [InlineData("{\"Ints\":{\"a\":\"x\"},\"Floats\":{},\"Texts\":{}}")]
    [InlineData("null")]
    [InlineData("")]
    public void ADamagedFileIsKeptAsideAndTheGameStartsWithDefaults(string content)
    {
        var file = Path.Combine(folder, "preferences.json");
        File.WriteAllText(file, content);
        using (new HeadlessHost(dataFolder: folder))
        {
            Assert.Equal(5, Preferences.GetInt("a", 5));
            Preferences.Set("a", 6);
        }

        // The old content is kept word for word under another name, and the value set after it
        // goes into a fresh file that the next run reads.
        Assert.Equal(content, File.ReadAllText(file + ".damaged"));
        using (new HeadlessHost(dataFolder: folder))
        {
            Assert.Equal(6, Preferences.GetInt("a", 5));
        }
    }

    [Fact]
    public void AFailedWriteHasItsOwnExceptionAndLosesNothing()
    {
        using var host = new HeadlessHost(dataFolder: folder);
        // A folder with the name of the file stops the write, and the file inside keeps that
        // folder from being empty.
        var obstacle = Directory.CreateDirectory(Path.Combine(folder, "preferences.json"));
        File.WriteAllText(Path.Combine(obstacle.FullName, "x"), "");
        Preferences.Set("a", 1);
        Assert.Throws<PreferencesException>(Preferences.Save);

        obstacle.Delete(recursive: true);
        // The failed Save leaves the value in memory, so a later Save can still write it once the
        // way is free.
        Assert.Equal(1, Preferences.GetInt("a"));
        Preferences.Save();
        Assert.True(File.Exists(Path.Combine(folder, "preferences.json")));
    }

    /// <summary>The end of the program would cut off a worker that still saves the game.</summary>
    [Fact]
    public void TheEndWaitsForWhatIsStillWritten()
    {
        var file = Path.Combine(folder, "late");
        using (new HeadlessHost(dataFolder: folder))
        {
            // Nobody waits for the result here. The pause makes it likely that the host is already
            // ending when the file is written, so the file exists afterwards only if the host
            // waits for the work.
            _ = LocalWork.Run(() =>
            {
                Thread.Sleep(200);
                File.WriteAllText(file, "");
                return true;
            });
        }

        Assert.True(File.Exists(file));
    }
}
