// A picture as it is, over the whole target.
cull off
depth off
[vertex]
layout(location = 0) in vec3 position;
layout(location = 2) in vec2 uv;
uniform vec4 Tiling; // scale, then offset
// The sheet has no depth, and finding that out for each pixel takes time.
noperspective out vec2 Uv;

void main() {
  Uv = uv * Tiling.xy + Tiling.zw;
  gl_Position = ViewProjection * vec4(position, 1.0);
}
[fragment]
noperspective in vec2 Uv;
uniform sampler2D MainTexture;
uniform vec4 Color;
out vec4 result;

void main() { result = texture(MainTexture, Uv) * Color; }
