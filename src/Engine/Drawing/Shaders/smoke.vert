out vec2 inPuff;
flat out float cover;
flat out float dim; // with the city around a spotlight or a merge

// Each puff rises from the object's place, grows, drifts with the wind and fades. Its corner is the vertex's x and y, its turn in the row z.
void main()
{
    float age = fract(time * 0.2 + position.z + rowX.w * 0.37 + rowZ.w * 0.61);
    vec3 centre = vec3(rowX.w, rowY.w, rowZ.w) + vec3(0.13 * age * age + 0.015 * swing(age * 1.7 + position.z), 0.44 * age, -0.06 * age);
    vec3 towardsEye = normalize(eye - centre);
    vec3 right = normalize(cross(vec3(0.0, 1.0, 0.0), towardsEye));
    vec3 corner = (right * position.x + cross(towardsEye, right) * position.y) * mix(0.035, 0.1, sqrt(age));
    gl_Position = toClip * vec4(centre + corner, 1.0);
    inPuff = position.xy;
    cover = 0.8 * smoothstep(0.0, 0.1, age) * (1.0 - age * age);
    dim = sqrt(_MergeFade.x) * mix(1.0, 0.55, _SpotLight.w);
}
