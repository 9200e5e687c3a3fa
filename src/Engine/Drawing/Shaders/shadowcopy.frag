uniform sampler2D shadowMap;
uniform vec2 texelsAhead;
out float result;

void main() { result = texelFetch(shadowMap, ivec2(gl_FragCoord.xy + texelsAhead), 0).r; }
