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
uniform sampler2D Waves; // foam seen from below serves as clouds
out vec4 result;

void main() {
  vec3 direction = normalize(Direction);
  vec3 sky = SkyAt(direction);
  if (direction.y > 0.02) {
    vec2 at = direction.xz / (direction.y + 0.12);
    float clouds = texture(Waves, at * 0.021 + Time.x * 0.00006).a * 0.62 + texture(Waves, at * 0.06 + Time.x * 0.0001).a * 0.38;
    clouds = smoothstep(0.5, 0.72, clouds) * smoothstep(0.02, 0.25, direction.y) * 0.55;
    sky = mix(sky, mix(SkyHorizon.rgb, SunColor.rgb, 0.35) * 1.06, clouds);
  }
  result = vec4(sky, 1.0);
}
