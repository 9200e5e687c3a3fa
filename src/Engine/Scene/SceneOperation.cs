namespace Spirefold.Engine;

/// <summary>A change of scenes that happens late in the frame.</summary>
internal sealed class SceneOperation(Action work) : AsyncOperation
{
    public void Run()
    {
        try
        {
            work();
        }
        catch (Exception exception)
        {
            EngineConsole.Exception(exception, "loading or unloading a scene");
        }

        Complete();
    }
}
