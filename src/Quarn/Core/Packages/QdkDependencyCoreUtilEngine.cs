using Quarn.Core.Util;

namespace Quarn.Core.EngineUtil;

/// <summary>Puts the main thread's dispatcher and the stored preferences in place of the portable ones. The container is then built on the main thread.</summary>
public class QdkDependencyCoreUtilEngine : Qdk.Dependency<QdkDependencyCoreUtil>
{
    public override void Init(Qdk.Builder qdkBuilder)
    {
        qdkBuilder.SetFactory<ThreadDispatcherBase>(static _ => new EngineThreadDispatcher());
        qdkBuilder.SetFactory<PreferencesBase>(static _ => new EnginePreferences());
        qdkBuilder.SetFactory(static _ => new GatheredPreferences());
    }
}
