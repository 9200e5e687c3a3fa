using Quarn.Core.Util;

namespace Quarn.Payments.IAP.Impl;

public sealed class FileCatalogSerializer(string filePath, IFileSystem? fileSystem = null) : JsonCatalogSerializerCommon
{
    private readonly IFileSystem fileSystem = fileSystem ?? new FileSystem();

    protected override bool IsCatalogPresent() => fileSystem.File.Exists(filePath);

    protected override string ReadCatalog() => fileSystem.File.ReadAllText(filePath);

    protected override void WriteCatalog(string contents) => fileSystem.ReplaceAllText(filePath, contents);
}
