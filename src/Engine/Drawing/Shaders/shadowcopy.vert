// A unit square, set on the part of the map that "extra" names.
void main() { gl_Position = vec4((extra.xy + position.xy * extra.zw) * 2.0 - 1.0, 0.0, 1.0); }
