using Spirefold.Engine;

namespace AdvancedTweenToolkit;

/// <summary>Plays the clips on its object by their ids. Clips without one answer to an empty id.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class AdvancedTweenManager : Component
{
    private ILookup<string, AdvancedTweenClip> clips = Enumerable.Empty<AdvancedTweenClip>().ToLookup(static _ => "");

    public void PlayByID(string? id) => PlayClips(id, false);

    /// <summary>Stops all others first, if there are clips of this id.</summary>
    public void PlayByIDSolo(string? id) => PlayClips(id, true);

    public void PlayClips(string? id, bool stopAll)
    {
        var chosen = clips[KeyOf(id)];
        if (stopAll && chosen.Any())
        {
            StopAll();
        }

        foreach (var clip in chosen)
        {
            clip.Play(false);
        }
    }

    public void StopAll()
    {
        foreach (var clip in clips.SelectMany(static c => c))
        {
            clip.Stop();
        }
    }

    protected override void OnAwake() => clips = SceneObject.GetAll<AdvancedTweenClip>().ToLookup(static c => KeyOf(c.ID));

    private static string KeyOf(string? id) => string.IsNullOrWhiteSpace(id) ? "" : id;
}
