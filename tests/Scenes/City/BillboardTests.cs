using Spirefold.Engine;
using Spirefold.Engine.Tests;

namespace Spirefold.Scenes;

public sealed class BillboardTests : IDisposable
{
    private readonly HeadlessHost host = new();
    private readonly List<bool> ends = [];

    public void Dispose() => host.Dispose();

    [Fact]
    public void ABillboardPlaysAFilmOfTheContentAndTellsOfItsFirstEnd()
    {
        PlayedGame.Begin(() => host.Step());
        var film = new ManifestFile { Path = Path.Combine(DataFolder.Path, "harbour.gif"), Hash = "1" };
        File.WriteAllBytes(film.HashedPath(), SmallFilm.Make((1, 20), (2, 20)));
        ClientPackages.Instance.DLCSystemCoordinator!.Config.Manifest!.Groups!.Add(new ManifestGroup { Name = "video", Files = [film] });

        var (wood, paper, screen) = (new Material(Shader.Lit), new Material(Shader.Lit), new Material(Shader.Lit));
        var board = new SceneObject("Billboard") { Active = false };
        var renderer = board.Add<MeshRenderer>();
        renderer.SharedMaterials = [wood, paper];
        var video = board.Add<BillboardVideo>();
        (video.VideoMaterial, video.TargetRenderer, video.RendererMaterialIndex) = (screen, renderer, 1);
        video.FinishedPlaying += ends.Add;

        // There is none yet.
        board.Active = true;
        Assert.Equal([true], ends);
        Assert.Equal([wood, paper], renderer.SharedMaterials.ToArray());

        board.Active = false;
        video.VideoPath = film.Path;
        board.Active = true;
        host.StepUntil(() => screen.MainTexture is not null);
        Assert.Equal([wood, screen], renderer.SharedMaterials.ToArray());
        host.StepSeconds(2);
        Assert.Equal([true, true], ends);
        video.Stop();
        Assert.Equal([true, true, false], ends);
    }
}
