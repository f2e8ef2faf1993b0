blend alpha
cull off
depth off
[vertex]
layout(location = 0) in vec2 position;
layout(location = 1) in vec2 uv;
layout(location = 2) in vec4 color;
uniform mat4 World;
uniform vec4 Upside; // x: 1 for pictures that were drawn here, whose lowest row comes first
out vec2 Uv;
out vec4 VertexColor;
out vec2 Place;

void main() {
  Uv = vec2(uv.x, mix(uv.y, 1.0 - uv.y, Upside.x));
  VertexColor = color;
  Place = position;
  gl_Position = ViewProjection * (World * vec4(position, 0.0, 1.0));
}
[fragment]
in vec2 Uv;
in vec4 VertexColor;
in vec2 Place;
uniform sampler2D MainTexture;
uniform vec4 Clip; // left, bottom, right, top; nothing is cut off when they are equal
#ifdef GREY
uniform vec4 Color;
#endif
out vec4 result;

void main() {
  if (Clip.z > Clip.x && (Place.x < Clip.x || Place.y < Clip.y || Place.x > Clip.z || Place.y > Clip.w)) discard;
  vec4 shown = texture(MainTexture, Uv) * VertexColor;
#ifdef GREY
  shown.rgb = vec3(dot(shown.rgb, vec3(0.3, 0.59, 0.11)));
#endif
  result = shown;
}
