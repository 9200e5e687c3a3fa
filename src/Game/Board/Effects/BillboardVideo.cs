using Spirefold.Engine;

namespace Spirefold;

/// <summary>A film that runs on a billboard, over and over. Films are in the group "video" of the content.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class BillboardVideo : Component
{
    private const string VideoGroup = "video";

    private VideoPlayer? videoPlayer;

    /// <summary>True when the film has run to its end for the first time or can't be shown, false when it was stopped.</summary>
    public event Action<bool>? FinishedPlaying;

    [Authored] public string VideoPath { get; set; } = "";

    /// <summary>Shows the film.</summary>
    [Authored] public Material? VideoMaterial { get; set; }

    /// <summary>The billboard. Its material in that slot makes way for the film's.</summary>
    [Authored] public MeshRenderer? TargetRenderer { get; set; }

    [Authored] public int RendererMaterialIndex { get; set; }

    public void Stop()
    {
        videoPlayer?.Stop();
        FinishVideo(false);
    }

    protected override void OnEnable()
    {
        InitVideo();
        PrepareVideo();
    }

    protected override void OnDestroy()
    {
        if (videoPlayer is not null)
        {
            videoPlayer.PrepareCompleted -= OnPrepareCompleted;
            videoPlayer.PrepareFailed -= OnEndOfVideoContent;
            videoPlayer.LoopPointReached -= OnEndOfVideoContent;
        }
    }

    private void InitVideo()
    {
        if (videoPlayer is null)
        {
            videoPlayer = SceneObject.Get<VideoPlayer>();
            if (videoPlayer is null)
            {
                videoPlayer = SceneObject.Add<VideoPlayer>();
                videoPlayer.Loops = true;
            }

            videoPlayer.PrepareCompleted += OnPrepareCompleted;
            videoPlayer.PrepareFailed += OnEndOfVideoContent;
        }
    }

    private void PrepareVideo()
    {
        var content = ClientPackages.InstanceOrNull?.DLCSystemCoordinator?.Config;
        var file = VideoPath.Length == 0 ? null : content?.Manifest?.GetGroupByName(VideoGroup)?.GetFileByPath(VideoPath);
        if (file?.MakeUncompressedFileRef(content!.StreamingAssetsFileSystem) is { FullPath: var path })
        {
            videoPlayer!.Url = path;
            videoPlayer.Prepare();
        }
        else
        {
            FinishVideo(true);
        }
    }

    private void OnPrepareCompleted(VideoPlayer source)
    {
        if (TargetRenderer is not { } billboard || VideoMaterial is null || RendererMaterialIndex >= billboard.SharedMaterials.Length)
        {
            return;
        }

        source.LoopPointReached -= OnEndOfVideoContent;
        source.LoopPointReached += OnEndOfVideoContent;
        source.Play();
        VideoMaterial.MainTexture = source.Texture;
        Material?[] materials = [.. billboard.SharedMaterials];
        materials[RendererMaterialIndex] = VideoMaterial;
        billboard.SharedMaterials = materials;
    }

    private void OnEndOfVideoContent(VideoPlayer source)
    {
        source.LoopPointReached -= OnEndOfVideoContent;
        FinishVideo(true);
    }

    private void FinishVideo(bool finishedVideo) => FinishedPlaying?.Invoke(finishedVideo);
}
