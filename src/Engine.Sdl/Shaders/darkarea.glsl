// Darkens a picture where a wider one, the mask, is bright, and lets mist drift over the dark water.
cull off
depth off
[vertex]
layout(location = 0) in vec3 position;
layout(location = 2) in vec2 uv;
layout(location = 4) in mat4 world;
uniform vec4 _ClipToWorld[4]; // rows
out vec2 Uv;
out vec3 Sea; // where the view meets the sea, times z: so it goes evenly over the picture

vec3 WorldAt(vec2 place, float depth) {
  vec4 at = place.x * _ClipToWorld[0] + place.y * _ClipToWorld[1] + depth * _ClipToWorld[2] + _ClipToWorld[3];
  return at.xyz / at.w;
}

void main() {
  Uv = uv;
  vec3 eye = WorldAt(vec2(0.0), 0.0);
  vec3 way = WorldAt(vec2(uv.x * 2.0 - 1.0, 1.0 - uv.y * 2.0), 1.0) - eye;
  Sea = vec3(eye.xz * way.y - way.xz * eye.y, way.y);
  gl_Position = ViewProjection * world * vec4(position, 1.0);
}
[fragment]
in vec2 Uv;
in vec3 Sea;
uniform sampler2D MainTexture;
uniform sampler2D _EffectMask;
uniform sampler2D Mist;
uniform vec4 _Brightness;    // x: what is left of the darkest places
uniform vec4 _Transparent;   // x: how much shows through
uniform vec4 _uvOffsetScale; // where the picture lies in the mask
out vec4 result;

void main() {
  vec3 shown = texture(MainTexture, Uv).rgb;
  float dark = smoothstep(0.0, 1.0, texture(_EffectMask, _uvOffsetScale.xy + Uv * _uvOffsetScale.zw).r);
  if (dark > 0.0) {
    vec3 night = mix(vec3(dot(shown, vec3(0.3, 0.5, 0.2))) * vec3(0.5, 0.62, 0.8), shown, 0.35) * mix(_Brightness.x, 1.0, _Transparent.x);
    float mist = textureLod(Mist, Sea.xy / Sea.z * 0.00016 + Time.x * vec2(0.0011, 0.0007), 0.0).b;
    mist = clamp(mist * 3.0 - 1.4, 0.0, 1.0);
    shown = mix(shown, mix(night, vec3(0.3, 0.36, 0.44), 0.3 * mist), dark);
  }
  result = vec4(shown, 1.0);
}
