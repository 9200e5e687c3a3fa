using System.Numerics;
using Spirefold.Authoring.Models;
using Spirefold.Engine;

namespace Spirefold.Scenes;

/// <summary>Draws every model into pictures to look at, in "pictures" beside the test program.</summary>
public sealed class ContactSheetTests
{
    private const int MostTriangles = 2600;

    [Fact]
    public void DrawsEachFamily()
    {
        var folder = Directory.CreateDirectory(Path.Combine(AppContext.BaseDirectory, "pictures"));
        DataFolder.Use(Path.Combine(folder.FullName, "data"));
        foreach (var family in BuildingModels.Families)
        {
            using var host = new WindowHost("models", 1700, 960);
            var stage = new ModelStage();
            var palettes = BuildingPalettes.For(family).ToArray();
            var step = 1.5f * family.TilesWide;
            var levels = Enumerable.Range(1, family.Levels.Length).Select(l => family.Model(l)).ToArray();
            for (var i = 0; i < levels.Length; i++)
            {
                stage.Put(levels[i], ModelStage.OnSheet((i - ((levels.Length - 1) / 2f)) * step, 0), 180, palettes.Length == 0 ? null : palettes[i % palettes.Length].Colors);
            }

            stage.Frame(new Vector3(0, levels.Max(m => m.Bounds.Size.Y) / 2, 0), levels.Length * step);
            host.Run(2);
            Assert.True(host.Capture(Path.Combine(folder.FullName, $"{family.Name}.png")));
            Assert.All(levels, m => Assert.InRange(m.Triangles.Length / 3, 100, MostTriangles));
        }
    }
}
