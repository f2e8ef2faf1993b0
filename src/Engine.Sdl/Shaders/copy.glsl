cull off
depth off
[vertex]
out vec2 Uv;

void main() {
  Uv = vec2(gl_VertexID == 1 ? 2.0 : 0.0, gl_VertexID == 2 ? 2.0 : 0.0);
  gl_Position = vec4(Uv * 2.0 - 1.0, 0.0, 1.0);
}
[fragment]
in vec2 Uv;
uniform sampler2D MainTexture;
out vec4 result;

void main() { result = texture(MainTexture, Uv); }
