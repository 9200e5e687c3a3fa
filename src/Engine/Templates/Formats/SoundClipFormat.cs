namespace Spirefold.Engine;

internal sealed class SoundClipFormat : AssetFormat<SoundClip>
{
    public override void Write(AssetWriter writer, SoundClip clip) => writer.Write(clip.File.ToArray());

    public override SoundClip Read(AssetReader reader) => new(reader.ReadBytes());
}
