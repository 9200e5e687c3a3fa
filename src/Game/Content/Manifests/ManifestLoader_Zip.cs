namespace Spirefold;

/// <summary>For manifests as they are delivered.</summary>
public sealed class ManifestLoader_Zip(DlcFrameworkConfig config, FileRef persistentFileRef, FileRef tempFileRef)
    : ManifestLoader(config, persistentFileRef, tempFileRef);
