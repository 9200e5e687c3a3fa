using System.Collections;

namespace Spirefold.Engine;

/// <summary>Plays a film into a texture. Films are animated GIF files: short ones, since all pictures are unpacked beforehand, and silent.</summary>
public sealed class VideoPlayer : Component
{
    private Routine? preparation;
    private FilmFile? film;
    private int shown;
    private float seconds;

    /// <summary>The first picture is in the texture.</summary>
    public event Action<VideoPlayer>? PrepareCompleted;

    /// <summary>There is no film at the address.</summary>
    public event Action<VideoPlayer>? PrepareFailed;

    /// <summary>The last picture has had its time.</summary>
    public event Action<VideoPlayer>? LoopPointReached;

    /// <summary>Path of the file.</summary>
    [Authored] public string Url { get; set; } = "";

    [Authored] public bool Loops { get; set; }

    public Texture? Texture { get; private set; }

    public bool IsPlaying { get; private set; }

    /// <summary>Reads the film beside the frames. It ends with an event, unless the object is deactivated meanwhile.</summary>
    public void Prepare()
    {
        Stop();
        preparation = StartRoutine(Read());
    }

    /// <summary>Begins with the first picture. Without a film nothing happens.</summary>
    public void Play() => (IsPlaying, shown, seconds) = (film is not null, 0, 0);

    /// <summary>Gives up a preparation, too. The texture keeps its picture.</summary>
    public void Stop()
    {
        preparation?.Stop();
        IsPlaying = false;
    }

    protected override void OnUpdate()
    {
        if (!IsPlaying)
        {
            return;
        }

        var before = shown;
        for (seconds += Clock.Delta; IsPlaying && seconds >= film!.Seconds[shown];)
        {
            seconds -= film.Seconds[shown];
            if (shown + 1 < film.Pictures.Length)
            {
                shown++;
                continue;
            }

            (shown, IsPlaying) = Loops ? (0, true) : (shown, false);
            LoopPointReached?.Invoke(this);
        }

        if (shown != before)
        {
            Show();
        }
    }

    protected override void OnDestroy() => Texture?.Destroy();

    private IEnumerator Read()
    {
        var reading = LocalWork.Run(() => FilmFile.Read(Url));
        while (!reading.IsCompleted)
        {
            yield return null;
        }

        (film, shown) = (reading.IsCompletedSuccessfully ? reading.Result : null, 0);
        if (film is null)
        {
            EngineConsole.Warning($"There is no film in {Url}.");
            PrepareFailed?.Invoke(this);
            yield break;
        }

        if (Texture is null || (Texture.Width, Texture.Height) != (film.Width, film.Height))
        {
            Texture?.Destroy();
            Texture = new Texture(film.Width, film.Height);
        }

        Show();
        PrepareCompleted?.Invoke(this);
    }

    private void Show() => Texture!.Write(0, 0, film!.Width, film.Height, film.Pictures[shown]);
}
