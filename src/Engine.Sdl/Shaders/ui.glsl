blend alpha
cull off
depth off
[vertex]
layout(location = 0) in vec2 position;
layout(location = 1) in vec2 uv;
layout(location = 2) in vec4 color;
uniform mat4 World;
uniform vec4 Clip; // left, bottom, right, top; nothing is cut off when the right edge isn't past the left
out vec2 Uv;
out vec4 VertexColor;

void main() {
  Uv = uv;
  VertexColor = color;
  bool cuts = Clip.z > Clip.x;
  gl_ClipDistance[0] = cuts ? position.x - Clip.x : 1.0;
  gl_ClipDistance[1] = cuts ? position.y - Clip.y : 1.0;
  gl_ClipDistance[2] = cuts ? Clip.z - position.x : 1.0;
  gl_ClipDistance[3] = cuts ? Clip.w - position.y : 1.0;
  gl_Position = ViewProjection * (World * vec4(position, 0.0, 1.0));
}
[fragment]
in vec2 Uv;
in vec4 VertexColor;
uniform sampler2D MainTexture;
#ifdef GREY
uniform vec4 Color;
#endif
out vec4 result;

void main() {
  vec4 shown = texture(MainTexture, Uv) * VertexColor;
#ifdef GREY
  shown.rgb = vec3(dot(shown.rgb, vec3(0.3, 0.59, 0.11)));
#endif
  result = shown;
}
