/*
 * Checks how the Qdk container registers packages, builds objects from factories, and disposes of
 * them. Packages add factories to the builder when they are registered, Build runs the factories,
 * and the objects note their disposal in the shared Steps list. That list makes the order of
 * events comparable across packages and objects.
 */
using Quarn.Core;
using Quarn.Core.QLogger;
using Quarn.Tests.Logging;

namespace Quarn.Tests.Container;

using Qdk = Quarn.Core.Qdk;

public class QdkTests
{
    /// <summary>
    /// Static because the nested packages and objects have no reference to the test. The
    /// constructor empties it, and xUnit runs the tests of one class one after another.
    /// </summary>
    private static readonly List<string> Steps = [];

    private readonly Qdk.Builder builder = new(new QdkSettings("city", "1.2"));

    public QdkTests()
    {
        Steps.Clear();
    }

    [Fact]
    public void BuildsDecoratesAndDisposesInOrder()
    {
        builder.Register<SalesPackage>();
        builder.Register<StockPackage>();
        // Decorators run in the order they were added, each on the previous result: stock, stock+,
        // stock+*.
        builder.AddDecorator<Stock>((_, stock) => new Stock($"{stock.Name}+"));
        builder.AddDecorator<Stock>((_, stock) => new Stock($"{stock.Name}*"));
        builder.SetFactory(_ => new Sales("replaced", null!));
        // The last factory set for a type wins. The replaced one would have left Sales without a
        // Stock.
        builder.SetFactory(initializer => new Sales("sales", initializer.Get<Stock>()));
        // A null that was set counts as a value and is returned, whereas the type Random, never
        // set, makes Get throw.
        builder.Set<IComparable?>(null);
        builder.OnDispose<Stock>(() => Steps.Add("first action"));
        builder.OnDispose<Stock>(() => throw new IOException("still the next one runs"));
        builder.OnDispose<Stock>(() => Steps.Add("last action"));
        builder.OnDispose<Random>(() => Steps.Add("never built"));
        // Packages are initialised on registration, before Build. Registering StockPackage again
        // adds no second step.
        Assert.Equal(["init stock", "init sales"], Steps);

        var container = builder.Build(validateDependencyUnions: true);
        Assert.Equal("stock+*", container.Get<Sales>().Stock.Name);
        Assert.Equal("city", container.Get<QdkSettings>().AppId);
        Assert.Null(container.Get<IComparable?>());
        Assert.Contains("Random", Assert.ThrowsAny<Exception>(() => container.Get<Random>()).Message);

        Steps.Clear();
        container.Dispose();
        container.Dispose();
        // Sales goes before the Stock it uses. Actions for Stock run in reverse order and before
        // its own disposal, the throwing one doesn't stop the rest, Random's is skipped, and the
        // second Dispose adds nothing. Only the outermost decorated Stock is disposed of.
        Assert.Equal(["dispose sales", "last action", "first action", "dispose stock+*"], Steps);
        Assert.ThrowsAny<Exception>(() => container.Get<Sales>());
    }

    [Fact]
    public void NamesTheCycleThatItCannotBuild()
    {
        // Sales asks for Stock, whose factory asks for Sales again before it exists.
        builder.SetFactory(initializer => new Sales("sales", initializer.Get<Stock>()));
        builder.SetFactory(initializer => new Stock(initializer.Get<Sales>().Stock.Name));

        var error = Assert.ThrowsAny<Exception>(() => builder.Build(false));

        Assert.Equal("Cycle detected when executing factory for Sales\nStock -> Sales -> Sales", error.Message);
    }

    [Fact]
    public void ChecksWhichPackagesBelongTogether()
    {
        using var capture = new LogCapture(LogLevel.Warn);
        builder.Register<PickyPackage>();

        var error = Assert.ThrowsAny<Exception>(() => builder.Build(validateDependencyUnions: true));

        Assert.StartsWith("The class PickyPackage requires SalesPackage if pickypackage is registered.", error.Message);
        // The optional union only warns, while the required one throws.
        Assert.EndsWith("register the package Shop containing Missing or remove the package Shop containing PickyPackage to remove this warning.", Assert.Single(capture.Texts));
        // The same builder can be used again after a failed validation, and SalesPackage brings
        // StockPackage with it.
        builder.Register<SalesPackage>();
        builder.Build(validateDependencyUnions: true).Dispose();
    }

    private sealed class StockPackage : Qdk.Dependency<SalesPackage>
    {
        public override void Init(Qdk.Builder qdkBuilder)
        {
            Steps.Add("init stock");
            qdkBuilder.SetFactory(_ => new Stock("stock"));
        }
    }

    /// <summary>Needs the package that needs it: the one registered first is initialised last.</summary>
    private sealed class SalesPackage : Qdk.Dependency<StockPackage>
    {
        public override void Init(Qdk.Builder qdkBuilder)
        {
            Steps.Add("init sales");
            qdkBuilder.SetFactory(initializer => new Sales("sales", initializer.Get<Stock>()));
        }
    }

    /// <summary>
    /// The second union names the package in lower case and still applies, so names are matched
    /// without regard to case.
    /// </summary>
    [Qdk.DependencyUnionExpected("Shop.PickyPackage", "Shop.Missing", required: false)]
    [Qdk.DependencyUnionExpected("Shop.pickypackage", "Shop.SalesPackage", required: true)]
    private sealed class PickyPackage : Qdk.Dependency
    {
        public override void Init(Qdk.Builder qdkBuilder) { }
    }

    private sealed class Stock(string name) : IDisposable
    {
        public string Name => name;

        public void Dispose() => Steps.Add($"dispose {name}");
    }

    private sealed class Sales(string name, Stock stock) : IDisposable
    {
        public Stock Stock => stock;

        public void Dispose() => Steps.Add($"dispose {name}");
    }
}
