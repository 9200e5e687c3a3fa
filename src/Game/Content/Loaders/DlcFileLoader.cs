using System.Collections;

namespace Spirefold;

/// <summary>Puts one kind of content file into play, and takes it out again.</summary>
public interface DlcFileLoader
{
    bool CanLoadFile(ManifestFile file);

    /// <summary>A routine. An exception ends the whole start.</summary>
    IEnumerator LoadFile(FileRef fileRef, ManifestFile file);

    IEnumerator UnloadFile(FileRef fileRef, ManifestFile file);

    /// <summary>Called once after every run, even when nothing had to be loaded.</summary>
    void AfterLoadComplete();
}
