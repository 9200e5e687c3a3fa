using System.Globalization;
using Spirefold.Engine;

namespace Quarn.Ads;

public static partial class NativeInterface
{
    /// <summary>
    /// Holds a native object. Callbacks name objects by their hash code only, so <see cref="Equals(NativeHandle)"/> compares that and nothing
    /// else, while the operators compare the objects themselves.
    /// </summary>
    public readonly struct NativeHandle : IEquatable<NativeHandle>
    {
        private readonly int hash;

        public NativeHandle(NativeObject? nativeObject)
            : this(nativeObject, nativeObject?.Call<int>("hashCode") ?? 0)
        {
        }

        private NativeHandle(NativeObject? nativeObject, int hash) => (NativeObject, this.hash) = (nativeObject, hash);

        /// <summary>Stands for no object.</summary>
        public static NativeHandle Zero => default;

        public NativeObject? NativeObject { get; }

        public static bool operator ==(NativeHandle left, NativeHandle right) => ReferenceEquals(left.NativeObject, right.NativeObject);

        public static bool operator !=(NativeHandle left, NativeHandle right) => !(left == right);

        /// <summary>Finds an object again. Null when the text is no hash code.</summary>
        public static NativeHandle? CreateWithNativeMessage(string message) =>
            int.TryParse(message, CultureInfo.InvariantCulture, out var hash) ? new NativeHandle(null, hash) : null;

        /// <summary>Asks the library for the object that a callback names.</summary>
        public static NativeHandle? Fetch(string message, string method) =>
            int.TryParse(message, CultureInfo.InvariantCulture, out var hash) ? new NativeHandle(Call<NativeObject>(method, hash), hash) : null;

        public bool Equals(NativeHandle other) => hash == other.hash;

        public override bool Equals(object? obj) => obj is NativeHandle other && Equals(other);

        public override int GetHashCode() => hash;
    }
}
