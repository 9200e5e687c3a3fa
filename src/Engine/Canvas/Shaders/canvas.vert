#version 330

layout(location = 0) in vec3 position;
layout(location = 1) in vec2 texture;
layout(location = 2) in vec4 color;
layout(location = 3) in vec4 form;
layout(location = 4) in vec4 marks; // kind, number of the texture, of the clip area, corner radius

uniform mat4 viewProjection;
uniform vec4 clipAreas[33]; // centre, half size; 0 is none
uniform float clipRadii[33];

out vec2 fragTexture;
out vec4 fragColor;
out vec4 fragForm;
out vec2 fragClipPoint;
flat out vec2 fragMarks; // kind, corner radius
flat out vec3 fragClip; // half size, corner radius

void main()
{
    int clip = int(marks.z);
    fragTexture = texture;
    fragColor = color;
    fragForm = form;
    fragMarks = marks.xw;
    fragClipPoint = position.xy - clipAreas[clip].xy;
    fragClip = vec3(clipAreas[clip].zw, clipRadii[clip]);
    gl_Position = viewProjection * vec4(position, 1.0);
}
