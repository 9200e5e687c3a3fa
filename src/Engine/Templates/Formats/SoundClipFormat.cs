namespace Spirefold.Engine;

internal sealed class SoundClipFormat : AssetFormat<SoundClip>
{
    public override void Write(AssetWriter writer, SoundClip clip) => writer.Write(clip.File);

    public override SoundClip Read(AssetReader reader) => new(reader.Read<byte[]>());
}
