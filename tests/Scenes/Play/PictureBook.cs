using Spirefold.Engine;

namespace Spirefold.Scenes;

/// <summary>A story in "pictures" beside the test program, told anew each time: its pictures are numbered in the order in which they are taken.</summary>
internal sealed class PictureBook
{
    private readonly string folder;
    private int count;

    public PictureBook(string story)
    {
        folder = Path.Combine(AppContext.BaseDirectory, "pictures", story);
        if (Directory.Exists(folder))
        {
            Directory.Delete(folder, recursive: true);
        }

        Directory.CreateDirectory(folder);
    }

    public void Take(WindowHost host, string name) => Assert.True(host.Capture(Path.Combine(folder, $"{count++:00}-{name}.png")), $"{name} is blank.");
}
