uniform sampler2D shadowMap;
out float result;

void main() { result = texelFetch(shadowMap, ivec2(gl_FragCoord.xy), 0).r; }
