using Spirefold.Authoring;
using Spirefold.Engine;

using var host = new HeadlessHost();
ContentPackage.Build().Save(PackageFolder.Path);
return 0;
