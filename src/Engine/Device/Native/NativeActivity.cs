namespace Spirefold.Engine;

internal sealed class NativeActivity
{
    public NativeActivity GetApplicationContext() => this;

    public NativeFile GetFilesDir() => new(DataFolder.Path);
}
