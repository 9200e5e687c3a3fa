/*
 * Registers the engine's dependency package with the container builder and checks that the
 * container then hands out engine implementations, with a heartbeat that follows the host's
 * frames.
 */
using Quarn.Core;
using Quarn.Core.EngineUtil;
using Quarn.Core.Util;
using Spirefold.Engine;

namespace Quarn.Tests.Core;

using Qdk = Quarn.Core.Qdk;

public sealed class PackageTests
{
    [Fact]
    public void TheEngineFormsReplaceThePortableOnes()
    {
        using var host = new HeadlessHost();
        var builder = new Qdk.Builder(new QdkSettings("city", "1.2"));
        builder.Register<QdkDependencyCoreUtilEngine>();
        using var container = builder.Build(validateDependencyUnions: true);

        var beats = 0;
        container.Get<IHeartBeat>().HeartBeat += () => beats++;
        host.Step(3);

        Assert.Equal(3, beats);
        Assert.IsType<EnginePreferences>(container.Get<PreferencesBase>());
        // Consumer and producer must be the same object; two instances would each hold a lifecycle
        // of their own.
        Assert.Same(container.Get<ApplicationLifecycle>(), container.Get<IApplicationLifecycleConsumer>());
        Assert.Same(container.Get<ApplicationLifecycle>(), container.Get<IApplicationLifecycleProducer>());
    }
}
