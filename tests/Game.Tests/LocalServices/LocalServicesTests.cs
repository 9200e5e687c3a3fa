using Rules.Tests.Player;
using Quarn.Core;
using Quarn.Core.EngineUtil;
using Quarn.Core.Net;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Storage;
using Spirefold.Engine;
using Container = Quarn.Core.Qdk;

namespace Game.Tests.LocalServices;

/// <summary>The whole road, with the game's own network layer on it.</summary>
public sealed class LocalServicesTests
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheGameReachesThemAsItWouldRealOnes(bool worksInBackground)
    {
        using var host = new HeadlessHost();
        var storage = new LocalStorage();
        var server = new LocalGameServer("game", PlayerTestData.CreateDatabase(), storage);
        var services = new Spirefold.LocalServices(server, storage) { WorksInBackground = worksInBackground };
        var builder = new Container.Builder(new QdkSettings("7", "1.2"));
        builder.Register<QdkDependencyCoreUtilEngine>();
        builder.Register<QdkDependencyServicesStorage>();
        services.Register(builder);
        using var container = builder.Build(validateDependencyUnions: true);
        var status = container.Get<NetStatusBase>();
        var client = container.Get<ServiceClientBase>();
        var session = new ServiceSession(null, new Qid(42), default, default, null);
        session.SetToken(services.SignIn(new Pid(42)), DateTime.MaxValue);
        client.SetSession(session);
        var caller = new ServiceClientEndpointCaller(client, "game");

        status.StartPeriodicCheck();
        Wait(() => status.IsOnline);
        Assert.Equal("0", End(caller.CallInitEndpointAsync(default, 7, "label")).InitResult!.VariantHash);
        // Long enough to be compressed.
        var batch = new TransactionBatch([new NewPlayer(true, 5, DateTimeOffset.UtcNow) { ClientProcessLog = new string('a', 5000) }], "0");
        var answer = End(caller.CallBatchEndpointAsync(default, new BatchEndpointArgs { Batch = batch, DeviceId = 7 }));
        Assert.Equal(TransactionResultType.Success, Assert.Single(answer.BatchResult!.TransactionResults).ResultType);
        var blob = new BlobId(new Pid(42), "any name");
        var version = End(container.Get<StoragePackageBase>().Service.SaveBlob(blob, "text", null, false, null, createOnNull: true)).Cas;
        Assert.False(End(container.Get<StorageServiceBase>().GetBlob(blob, BlobType.Regular, version)).Blob!.IsBlobChanged);
        Assert.Null(services.CreateTransfer("file:///content/manifest.zip", "GET"));

        services.IsReachable = false;
        var unreachable = End(caller.CallBatchEndpointAsync(default, new BatchEndpointArgs { Batch = batch }));
        Assert.Equal(BatchResultType.Exception, unreachable.BatchResult!.ResultType);
        Assert.False(status.IsOnline);
        services.IsReachable = true;
        End(caller.CallInitEndpointAsync(default, 7, null));
        Assert.True(status.IsOnline);

        T End<T>(Task<T> task)
        {
            Wait(() => task.IsCompleted);
            return task.Result;
        }

        void Wait(Func<bool> until)
        {
            for (var frames = 0; !until(); frames++)
            {
                Assert.True(frames < 3000, "still waiting");
                Thread.Sleep(worksInBackground ? 1 : 0);
                host.Step();
            }
        }
    }
}
