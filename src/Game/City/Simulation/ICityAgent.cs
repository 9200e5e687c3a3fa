using System.Numerics;

namespace Spirefold;

/// <summary>A car or a person on the way through the city. It steps on numbers, whether it is seen or not.</summary>
public interface ICityAgent
{
    Timeline Timeline { get; }

    /// <summary>The tile where its way begins.</summary>
    int HomeCoord { get; }

    /// <summary>The template of its view.</summary>
    string? PrefabPath { get; }

    /// <summary>Null while nobody looks.</summary>
    ICityAgentView? View { get; set; }

    /// <summary>The name of how it looks, as its view knows it.</summary>
    string State { get; }

    /// <summary>Tiles a second.</summary>
    float MaxSpeed { get; }

    /// <summary>False while it waits for the player.</summary>
    bool UpdatePosition { get; }

    /// <summary>It has come to the end, and leaves the city.</summary>
    bool Done { get; }

    /// <summary>It makes room for somebody on the same piece of road.</summary>
    bool IsFaded { get; }

    void Update(float dt);

    void Sample(out Vector3 position, out Vector3 heading);

    /// <summary>Asks it to fade, or takes one such wish back.</summary>
    void Fade(bool shouldFade);

    void OnTap();

    /// <summary>It leaves the city, with whatever it still had to do.</summary>
    void Kill();
}
