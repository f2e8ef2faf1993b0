blend alpha
cull off
depth off
[vertex]
#if STEP == 1 || defined(GREY)
#define FADES
#endif
layout(location = 0) in vec2 position;
layout(location = 1) in vec2 uv;
layout(location = 2) in vec4 color;
uniform mat4 World;
uniform vec4 Clip; // left, bottom, right, top; nothing is cut off when the right edge isn't past the left
out vec2 Uv;
out vec4 VertexColor;
#ifdef FADES
uniform vec4 Inner; // as the clip; beyond, all fades within 28 units
out vec4 Inside;
#endif

void main() {
  Uv = uv;
  VertexColor = color;
#ifdef FADES
  Inside = 1.0 + vec4(position - Inner.xy, Inner.zw - position) / 28.0;
#endif
  bool cuts = Clip.z > Clip.x;
  gl_ClipDistance[0] = cuts ? position.x - Clip.x : 1.0;
  gl_ClipDistance[1] = cuts ? position.y - Clip.y : 1.0;
  gl_ClipDistance[2] = cuts ? Clip.z - position.x : 1.0;
  gl_ClipDistance[3] = cuts ? Clip.w - position.y : 1.0;
  gl_Position = ViewProjection * (World * vec4(position, 0.0, 1.0));
}
[fragment]
#if STEP == 1 || defined(GREY)
#define FADES
in vec4 Inside;
#endif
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
  // What is dark stays ink: a plain grey would look brown beside it.
  float light = dot(shown.rgb, vec3(0.3, 0.59, 0.11));
  shown.rgb = light * mix(vec3(0.72, 1.0, 1.42), vec3(1.0), smoothstep(0.12, 0.5, light));
#endif
#ifdef FADES
  vec4 inside = clamp(Inside, 0.0, 1.0);
  shown.a *= min(min(inside.x, inside.y), min(inside.z, inside.w));
#endif
  result = shown;
}
