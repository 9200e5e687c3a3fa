uniform sampler2D picture; // colours are weighed by their alpha already
uniform float alpha;
out vec4 result;

void main() { result = texelFetch(picture, ivec2(gl_FragCoord.xy), 0) * alpha; }
