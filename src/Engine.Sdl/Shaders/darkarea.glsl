// Banks of evening mist that drift over a picture where a wider one, the mask, is bright. They are soft, so the first step
// works them out in few pixels; the second lays them over the picture.
cull off
depth off
[fragment]
in vec2 Uv;
uniform sampler2D MainTexture; // the mask, then the picture
out vec4 result;

#if STEP == 0
uniform vec4 _Brightness;    // x: what is left of the darkest places
uniform vec4 _Transparent;   // x: how much shows through
uniform vec4 _uvOffsetScale; // where the picture lies in the mask

void main() {
  vec2 place = _uvOffsetScale.xy + Uv * _uvOffsetScale.zw;
  float dark = texture(MainTexture, place).r;
  float t = Time.x * 0.05;
  vec2 at = place * 34.0;
  at += 0.7 * sin(at.yx * vec2(0.9, 1.3) + vec2(t, -t));
  float bank = sin(at.x + t) * sin(at.y * 1.4 - t) + 0.5 * sin(at.x * 2.3 - at.y * 1.7 + t * 1.6);
  bank = 0.5 + 0.33 * bank;
  vec3 mist = mix(vec3(0.15, 0.21, 0.31), vec3(0.36, 0.42, 0.52), bank) * mix(_Brightness.x, 1.0, 0.75);
  // The same pattern frays the edge; what is wholly known or unknown stays so.
  float edge = dark + (bank - 0.5) * 1.2 * dark * (1.0 - dark);
  result = vec4(mist, smoothstep(0.05, 0.9, edge) * (0.75 - 0.5 * _Transparent.x));
}
#else
uniform sampler2D _Mist;

void main() {
  vec4 mist = texture(_Mist, Uv);
  result = vec4(mix(texture(MainTexture, Uv).rgb, mist.rgb, mist.a), 1.0);
}
#endif
