layout(location = 0) in vec3 position;
layout(location = 1) in vec3 normal;
layout(location = 2) in vec2 uv;
layout(location = 3) in vec4 color;
layout(location = 4) in mat4 world;
layout(location = 8) in vec4 tint;

uniform vec4 Tiling; // scale, then offset

out vec3 Position;
out vec3 Normal;
out vec2 Uv;
out vec4 VertexColor;

void main() {
  vec4 at = world * vec4(position, 1.0);
  Position = at.xyz;
  Normal = mat3(world) * normal;
  Uv = uv * Tiling.xy + Tiling.zw;
  VertexColor = color * tint;
  gl_Position = ViewProjection * at;
}
