using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Spirefold.Engine;

/// <summary>Brings the playing sources to the speakers. Without a window or a sound device they play on unheard, until there is one.</summary>
public static class SoundOutput
{
    private const int Rate = 48_000;
    private const int DefaultVoices = 32;

    // Recordings leave room for many at once; this brings a city to the loudness of other programs.
    private const float Loudness = 1.6f;

    private const double SecondsBetweenTries = 5;

    private static readonly List<SoundSource> Playing = [];
    private static readonly List<SoundVoice> Voices = [];
    private static SoundVoice[] heard = [];
    private static Task<bool>? opening;
    private static double nextTry;
    private static bool hasWarned;

    /// <summary>How many sounds can be heard at once.</summary>
    public static int MaxVoices { get; set; } = DefaultVoices;

    /// <summary>Over everything.</summary>
    public static float Volume { get; set; } = 1;

    internal static void Add(SoundSource source)
    {
        if (!Playing.Contains(source))
        {
            Playing.Add(source);
        }
    }

    /// <summary>Once a frame. While the game is paused all sounds wait.</summary>
    internal static void Advance(bool isPaused)
    {
        SoundMixer.AdvanceAll();
        for (var i = Playing.Count - 1; i >= 0; i--)
        {
            var source = Playing[i];
            if (source.IsPlaying && !isPaused)
            {
                source.Advance(Clock.UnscaledDelta);
            }

            if (!source.IsPlaying)
            {
                Playing.RemoveAt(i);
            }
        }

        if (Gpu.IsReady)
        {
            GiveVoices(isPaused);
        }
    }

    internal static void Close()
    {
        SoundMixer.Forget();
        Playing.Clear();
        Voices.Clear();
        heard = [];
        (MaxVoices, Volume) = (DefaultVoices, 1);
        if (opening?.Result == true)
        {
            Raylib.CloseAudioDevice();
        }

        (opening, nextTry, hasWarned) = (null, 0, false);
    }

    // The loudest of the most important come first; among equals, those that are heard already.
    private static int Compare(SoundSource a, SoundSource b)
    {
        var order = a.Priority.CompareTo(b.Priority);
        order = order != 0 ? order : (b.Gain.X + b.Gain.Y).CompareTo(a.Gain.X + a.Gain.Y);
        return order != 0 ? order : (a.Voice is null).CompareTo(b.Voice is null);
    }

    private static void GiveVoices(bool isPaused)
    {
        if (Playing.Count > 0)
        {
            // Opening the device takes longer than a frame. A headset may also come late.
            if (opening is null or { IsCompletedSuccessfully: true, Result: false } && Clock.Real >= nextTry)
            {
                (opening, nextTry) = (Task.Run(Open), Clock.Real + SecondsBetweenTries);
            }
        }

        if (opening is not { IsCompletedSuccessfully: true, Result: true })
        {
            return;
        }

        Playing.Sort(Compare);
        var hasChanged = Voices.RemoveAll(static v => v.HasEnded) > 0;
        for (var i = 0; i < Playing.Count; i++)
        {
            var source = Playing[i];
            if (isPaused || i >= MaxVoices)
            {
                source.Voice?.End();
                source.Voice = null;
            }
            else if (source.Voice is null && source.Clip!.Samples is { } samples)
            {
                // One that has only just begun keeps its first sound, however long it took to decode.
                source.Voice = new SoundVoice(samples, source.Time < 0.3f ? 0 : source.Time);
                Voices.Add(source.Voice);
                hasChanged = true;
            }

            if (source.Voice is { } voice)
            {
                (voice.TargetGain, voice.Pitch, voice.Loops) = (source.Gain * Volume * Loudness, MathF.Abs(source.Pitch), source.Loops);
            }
        }

        if (hasChanged)
        {
            // The sound thread takes the whole list at once, so it needs no lock.
            Volatile.Write(ref heard, [.. Voices]);
        }
    }

    private static unsafe bool Open()
    {
        QuietSystemLibrary();
        Raylib.InitAudioDevice();
        if (!Raylib.IsAudioDeviceReady())
        {
            if (!hasWarned)
            {
                EngineConsole.Warning("There is no sound device: the game is silent.");
                hasWarned = true;
            }

            return false;
        }

        var stream = Raylib.LoadAudioStream(Rate, 32, 2);
        Raylib.SetAudioStreamCallback(stream, &Mix);
        Raylib.PlayAudioStream(stream);
        return true;
    }

    // On Linux a machine without a sound card gets pages of complaints on its console, past our log.
    private static unsafe void QuietSystemLibrary()
    {
        if (NativeLibrary.TryLoad("libasound.so.2", out var library)
            && NativeLibrary.TryGetExport(library, "snd_lib_error_set_handler", out var setHandler))
        {
            ((delegate* unmanaged[Cdecl]<delegate* unmanaged[Cdecl]<void>, int>)setHandler)(&Ignore);
        }
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Ignore() { }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static unsafe void Mix(void* buffer, uint frames)
    {
        var output = new Span<float>(buffer, (int)frames * 2);
        output.Clear();
        foreach (var voice in Volatile.Read(ref heard))
        {
            voice.Mix(output, Rate);
        }

        foreach (ref var sample in output)
        {
            // Many loud sounds together are pressed into the range instead of being cut.
            sample = MathF.Abs(sample) < 0.7f ? sample : MathF.CopySign(1 - (0.3f / (1 + ((MathF.Abs(sample) - 0.7f) / 0.3f))), sample);
        }
    }
}
