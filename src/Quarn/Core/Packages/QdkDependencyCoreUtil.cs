namespace Quarn.Core.Util;

/// <summary>The core services in their portable form. The three lifecycle types share one object.</summary>
public class QdkDependencyCoreUtil : Qdk.Dependency
{
    public override void Init(Qdk.Builder qdkBuilder)
    {
        qdkBuilder.SetFactory<ThreadDispatcherBase>(static _ => new SingleThreadDispatcher());
        qdkBuilder.SetFactory<PreferencesBase>(static _ => new InMemoryPreferences());
        qdkBuilder.SetFactory(static _ => new ApplicationLifecycle());
        qdkBuilder.SetFactory<IApplicationLifecycleProducer>(static services => services.Get<ApplicationLifecycle>());
        qdkBuilder.SetFactory<IApplicationLifecycleConsumer>(static services => services.Get<ApplicationLifecycle>());
        qdkBuilder.SetFactory<IHeartBeat>(static services => services.Get<ThreadDispatcherBase>().GenerateHeartBeat()!);
    }
}
