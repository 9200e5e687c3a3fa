/*
 * Reads each candidate as bare UTF-8 JSON instead of a zip, with its hash checked; choosing,
 * copying and cleaning up stay with the base class.
 */
using System.Text;

namespace Spirefold;

/// <summary>For manifests as plain text.</summary>
public sealed class ManifestLoader_Json(DlcFrameworkConfig config, FileRef persistentFileRef, FileRef tempFileRef)
    : ManifestLoader(config, persistentFileRef, tempFileRef)
{
    protected override Manifest? ReadManifestFile(FileRef originalRef, FileRef loadRef) =>
        TryRead(originalRef, loadRef, static stream => ManifestDeserializer.Deserialize(new StreamReader(stream, Encoding.UTF8).ReadToEnd(), validateHash: true));
}
