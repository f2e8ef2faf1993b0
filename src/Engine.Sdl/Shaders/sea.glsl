// The sea: long swell in the surface, short waves in its light, foam on crests.
cull off
[vertex]
layout(location = 0) in vec3 position;
layout(location = 4) in mat4 world;
uniform vec4 Shores[64]; // x, z, radius, strength
uniform vec4 waveData[10]; // height, direction in degrees, length, speed
uniform vec4 _WaveCount;   // x; without waves of its own the sea has three
#if STEP == 0
out vec3 Position;
out vec3 InShadows; // its place on their map
out vec4 Haze;
flat out vec4 Day; // the colour of foam, and how bright the water is
out vec2 Slope;
out float Crest;
out float Shore;
out vec2 Bent;
out float Lane; // lighter where currents run
out float Sunny; // less below the clouds that drift over the sea
#endif
#ifdef RAMP
uniform sampler2D _AbsorptionScatteringRamp; // rows: troughs and crests over the depth, foam over the waves' height
uniform vec4 _MaxWaveHeight; // x
out float Foam;
#endif

void Swell(vec2 direction, float height, float length, float speed, vec2 at, inout float y, inout vec2 slope) {
  float k = 6.2831853 / length;
  float phase = k * dot(direction, at) + speed * Time.x;
  y += height * sin(phase);
  slope += height * k * cos(phase) * direction;
}

void main() {
  vec3 at = (world * vec4(position, 1.0)).xyz;
  float y = 0.0;
  vec2 slope = vec2(0.0);
  if (_WaveCount.x > 0.5) {
    for (int i = 0; i < 10; i++) {
      if (float(i) >= _WaveCount.x) break;
      vec4 wave = waveData[i];
      float way = radians(wave.y);
      // Long waves run faster than short ones.
      Swell(vec2(sin(way), cos(way)), wave.x, wave.z, wave.w * sqrt(9.81 * 6.2831853 / wave.z) * 0.5, at.xz, y, slope);
    }
  } else {
    Swell(vec2(0.96, 0.28), 0.45, 74.0, 0.55, at.xz, y, slope);
    Swell(vec2(-0.37, 0.93), 0.3, 43.0, 0.8, at.xz, y, slope);
    Swell(vec2(0.66, -0.75), 0.16, 24.0, 1.1, at.xz, y, slope);
  }
  float calm = clamp(1.0 - distance(at, Eye.xyz) / 900.0, 0.0, 1.0);
  float shore = 0.0;
  for (int i = 0; i < 64; i++) {
    if (Shores[i].w <= 0.0) break;
    float off = distance(at.xz, Shores[i].xy) - Shores[i].z;
    shore = max(shore, Shores[i].w * (1.0 - smoothstep(-20.0, 90.0, off)));
  }
#ifdef RAMP
  // Low waves are round and don't break.
  Foam = textureLod(_AbsorptionScatteringRamp, vec2(y * calm / max(3.0 * _MaxWaveHeight.x, 1.0), 0.625), 0.0).r;
#endif
  at.y += y * calm * (1.0 - shore);
  gl_Position = ViewProjection * vec4(at, 1.0);
#if STEP == 0
  Shore = shore;
  Position = at;
  // What changes little from corner to corner needn't be worked out for each pixel.
  InShadows = (ToShadow * vec4(at, 1.0)).xyz;
  Haze = HazeAt(at - Eye.xyz, distance(at, Eye.xyz));
  Day.rgb = vec3(0.86, 0.93, 0.95) * (Ambient.rgb + SunColor.rgb * 0.55);
  Day.a = min(dot(Ambient.rgb + SunColor.rgb * 0.75, vec3(0.3133)), 1.1);
  Slope = slope * calm;
  Crest = y * calm;
  // Layers that bend and drift against each other never show the picture's repetition.
  Bent = at.xz + 70.0 * sin(at.zx * vec2(0.0041, 0.0029) + vec2(0.0, 1.7)) + 130.0 * sin(at.zx * vec2(0.0013, 0.0017));
  Bent = Bent * 0.0031 + vec2(0.0021, 0.0013) * Time.x;
  vec2 cloud = sin(at.xz * vec2(0.0023, 0.0031) + 1.4 * sin(at.zx * vec2(0.0019, 0.0014)) + Time.x * vec2(0.021, 0.008));
  vec2 lane = sin(at.xz * vec2(0.0031, 0.0012) + 1.8 * sin(at.zx * vec2(0.0011, 0.0017)));
  Lane = 0.16 * (lane.x + lane.y * 0.6);
  Sunny = 0.78 + 0.22 * smoothstep(-0.35, 0.3, cloud.x + 0.6 * cloud.y);
#endif
}
[fragment]
#if STEP == 1
// It has been drawn already, in a picture with fewer pixels.
uniform sampler2D MainTexture;
out vec4 result;

void main() { result = vec4(texture(MainTexture, InPicture(gl_FragCoord.xy)).rgb, 1.0); }
#else
in vec3 Position;
in vec3 InShadows;
in vec4 Haze;
flat in vec4 Day;
in vec2 Slope;
in float Crest;
in float Shore;
in vec2 Bent;
in float Sunny;
in float Lane;
uniform vec4 Deep;
uniform vec4 Shallow;
#ifdef RAMP
in float Foam;
#else
#define Foam smoothstep(0.42, 0.85, Crest)
#endif
#ifdef GERSTNER_WAVES
uniform vec4 waveData[10];
uniform vec4 _WaveCount;
#endif
uniform sampler2D Waves; // slopes, height, foam
uniform sampler2D Ripples;
#ifdef MIRROR
uniform sampler2D _ReflectionMap; // what the water mirrors, as the camera sees it
#endif
#ifdef DEPTHS
uniform sampler2D _WaterHeightDepthMap; // how deep the next thing in the water lies, 1 when there is none
uniform sampler2D _AbsorptionScatteringRamp;
uniform vec4 _ReciprocalDepthLimit; // x
uniform vec4 _MaxDepth;             // x
#endif
#ifdef REFRACTION
uniform sampler2D _RefractionMap; // what lies in the water
#endif
out vec4 result;

// How steep the swell is at this pixel.
vec2 SlopeAt(vec2 at) {
#ifdef GERSTNER_WAVES
  vec2 slope = vec2(0.0);
  for (int i = 0; i < 10; i++) {
    if (float(i) >= _WaveCount.x) break;
    vec4 wave = waveData[i];
    float way = radians(wave.y), k = 6.2831853 / wave.z;
    vec2 direction = vec2(sin(way), cos(way));
    slope += wave.x * k * cos(k * dot(direction, at) + wave.w * sqrt(9.81 * k) * 0.5 * Time.x) * direction;
  }
  return slope * clamp(1.0 - distance(Position, Eye.xyz) / 900.0, 0.0, 1.0);
#else
  return Slope;
#endif
}

void main() {
  vec2 at = Position.xz;
  vec2 swell = SlopeAt(at);
  float t = Time.x;
  vec3 way = Eye.xyz - Position;
  float squared = dot(way, way);
  float reciprocal = inversesqrt(squared), distance = squared * reciprocal;
  vec3 view = way * reciprocal;
  vec4 broad = texture(Waves, Bent);
  vec4 small = texture(Ripples, mat2(0.8, 0.6, -0.6, 0.8) * at * 0.0137 + broad.rg * 0.03 - vec2(0.0061, 0.0043) * t);
  // Gusts roughen the water in some places and leave it smooth in others. Far away the waves hide behind each other.
  float rough = (0.7 + 0.6 * smoothstep(0.3, 0.7, broad.a)) / (1.0 + distance * 0.0011);
  vec2 ripple = ((broad.rg - 0.5) * 0.22 + (small.rg - 0.5) * 0.6) * rough;
#ifdef MIRROR
  ripple *= 0.3; // sheltered water
#endif
  vec3 normal = normalize(vec3(-swell.x - ripple.x, 1.0, -swell.y - ripple.y));
  // All that light does here follows from the angles between these three.
  float toEye = dot(normal, view), toSun = dot(normal, SunDirection.xyz), across = dot(view, SunDirection.xyz);
  float away = 1.0 - max(toEye, 0.0);
  float grazing = away * away;
  float fresnel = 0.02 + 0.98 * grazing * grazing * away;
  float near = 1.0 / (1.0 + distance * 0.0016);
  float height = mix(0.34, broad.b * 0.4 + small.b * 0.4, 0.25 + 0.75 * near) + Crest * 0.3 + Lane * (1.0 - near);
  float foam = Foam;
  vec3 trough = Deep.rgb, crest = Shallow.rgb;
#if defined(MIRROR) || defined(DEPTHS)
  vec2 seen = InPicture(gl_FragCoord.xy);
#endif
#ifdef DEPTHS
  vec2 through = seen + normal.xz * 0.03;
  float depth = texture(_WaterHeightDepthMap, through).r;
#ifdef RAMP
  if (depth < 1.0) {
    float share = min(depth / (_ReciprocalDepthLimit.x * _MaxDepth.x), 1.0);
    trough = texture(_AbsorptionScatteringRamp, vec2(share, 0.125)).rgb;
    crest = texture(_AbsorptionScatteringRamp, vec2(share, 0.375)).rgb;
  }
#endif
  foam += 1.0 - smoothstep(0.0, 0.25, depth);
#endif
  vec3 water = mix(trough, crest, clamp(height * 0.9 - 0.2 + Shore * Shore * 0.5, 0.0, 1.0));
  water *= Sunny * (0.5 + 0.5 * max(toSun, 0.0)) + Ambient.g * 0.35;
  // As bright as the day is, and darker where a ship stands in its light.
#if LEVEL > 100
  float sunlit = SunIn(InShadows);
#else
  const float sunlit = 1.0;
#endif
  water *= Day.a * (0.45 + 0.55 * sunlit);
#ifdef REFRACTION
  water = mix(texture(_RefractionMap, through).rgb * vec3(0.55, 0.85, 0.9), water, sqrt(depth));
#endif
  float up = min(abs(2.0 * toEye * normal.y - view.y), 1.0);
  vec3 sky = mix(SkyHorizon.rgb, SkyTop.rgb, sqrt(up));
  float glow = max(2.0 * toEye * toSun - across, 0.0);
  glow *= glow; glow *= glow;
  sky = mix(sky, SunColor.rgb, glow * 0.6);
#ifdef MIRROR
  // Waves shift and stretch the image; still water shows it nearly whole.
  vec3 image = texture(_ReflectionMap, seen + normal.xz * vec2(0.12, 0.25)).rgb;
  sky = mix(sky, image, 0.85);
  fresnel = 0.32 + 0.68 * fresnel;
#endif
  vec3 shown = mix(water, sky, fresnel * min(0.95, 0.55 + distance * 0.0003));
  // Far away many small waves share a pixel: their sparks run together into a sheen.
  float glint = max((toEye + toSun) * inversesqrt(2.0 + 2.0 * across), 0.0);
  glint *= glint; glint *= glint; glint *= glint; glint *= glint; glint *= glint;
  float sheen = glint * glint;
  float sparks = sheen * sheen; sparks *= sparks;
  // It also covers the water's own colour, with which it would turn green.
  float shine = sunlit * Sunny * (glint * 0.05 + sheen * 0.13 + sparks * 0.58);
  shown = SunColor.rgb * shine + shown * (1.0 - 0.55 * min(shine, 1.0));
  foam *= smoothstep(0.52, 0.7, small.a) * 0.5;
  shown = mix(shown, Day.rgb, foam);
  result = vec4(mix(shown, Haze.rgb, Haze.a), 1.0);
}
#endif
