// Darkens a picture where a wider one, the mask, is bright.
cull off
depth off
[fragment]
in vec2 Uv;
uniform sampler2D MainTexture;
uniform sampler2D _EffectMask;
uniform vec4 _Brightness;    // x: what is left of the darkest places
uniform vec4 _Transparent;   // x: how much shows through
uniform vec4 _uvOffsetScale; // where the picture lies in the mask
out vec4 result;

void main() {
  vec3 shown = texture(MainTexture, Uv).rgb;
  float dark = texture(_EffectMask, _uvOffsetScale.xy + Uv * _uvOffsetScale.zw).r;
  vec3 night = mix(vec3(dot(shown, vec3(0.3, 0.5, 0.2))) * vec3(0.5, 0.62, 0.8), shown, 0.35) * mix(_Brightness.x, 1.0, _Transparent.x);
  result = vec4(mix(shown, night, smoothstep(0.0, 1.0, dark)), 1.0);
}
