cull off
depth read
[vertex]
uniform mat4 Back; // clip space to directions
out vec3 Direction;

void main() {
  vec2 at = vec2(gl_VertexID == 1 ? 3.0 : -1.0, gl_VertexID == 2 ? 3.0 : -1.0);
  vec4 far = Back * vec4(at, 1.0, 1.0);
  Direction = far.xyz / far.w - Eye.xyz;
  gl_Position = vec4(at, 1.0, 1.0);
}
[fragment]
in vec3 Direction;
out vec4 result;

float Hash(vec2 p) { return fract(sin(dot(p, vec2(127.1, 311.7))) * 43758.5453); }

float Noise(vec2 p) {
  vec2 i = floor(p), f = fract(p);
  f = f * f * (3.0 - 2.0 * f);
  return mix(mix(Hash(i), Hash(i + vec2(1, 0)), f.x), mix(Hash(i + vec2(0, 1)), Hash(i + vec2(1, 1)), f.x), f.y);
}

void main() {
  vec3 direction = normalize(Direction);
  vec3 sky = SkyAt(direction);
  if (direction.y > 0.02) {
    vec2 at = direction.xz / (direction.y + 0.12) * 1.6 + Time.x * 0.004;
    float clouds = Noise(at) * 0.6 + Noise(at * 2.7) * 0.3 + Noise(at * 6.1) * 0.1;
    clouds = smoothstep(0.52, 0.85, clouds) * smoothstep(0.02, 0.25, direction.y) * 0.55;
    sky = mix(sky, mix(SkyHorizon.rgb, SunColor.rgb, 0.35) * 1.06, clouds);
  }
  result = vec4(sky, 1.0);
}
