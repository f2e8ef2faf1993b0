// What stands in the sun's way; only its depth counts.
[vertex]
layout(location = 0) in vec3 position;
layout(location = 4) in mat4 world;

void main() {
  vec4 at = ToShadow * (world * vec4(position, 1.0));
  gl_Position = vec4(at.xyz * 2.0 - 1.0, 1.0);
}
[fragment]
void main() {}
