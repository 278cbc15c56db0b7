/*
 * Builds GL programs from source text and keeps the shared ones by name. A Shader holds on to its
 * sources and uniform values, so that id can build the program again after it was lost, with the
 * same values. ShaderCache looks among its stored shaders first and builds a built-in one when its
 * name is first asked for.
 */
#include "engine/Shader.h"

#include "engine/Gl.h"
#include "engine/Log.h"

namespace engine {

// Where a call draws several textures, or grey, a quad's place in its texture tells more: the first coordinate is
// increased by 2, 4 or 6 for the second, third or fourth texture, the second one by 2 for grey. Both are read here, as
// fragments may be too coarse for numbers above 1.
static const char* const VertexSource = R"(
attribute vec4 a_position;
attribute vec4 a_color;
attribute vec2 a_texCoord;
uniform mat4 u_matrix;
varying vec4 v_color;
varying vec2 v_texCoord;
#ifdef SEVERAL
varying float v_texture, v_gray;
#endif
void main() {
    gl_Position = u_matrix * a_position;
    v_color = a_color;
    v_texCoord = a_texCoord;
#ifdef SEVERAL
    v_texture = floor((a_texCoord.x + 0.5) * 0.5);
    v_gray = floor((a_texCoord.y + 0.5) * 0.5);
    v_texCoord -= 2.0 * vec2(v_texture, v_gray);
#endif
})";

// Fragment shaders need not support high precision, so it is used only where the macro announces
// it.
static const char* const FragmentHead = R"(
#ifdef GL_FRAGMENT_PRECISION_HIGH
precision highp float;
#else
precision mediump float;
#endif
varying vec4 v_color;
varying vec2 v_texCoord;
uniform sampler2D u_texture;
)";

// The option goes in front of VertexSource and main behind FragmentHead, so a #define in the
// option reaches the vertex shader only.
struct BuiltIn {
    const char* name;
    const char* main;
    const char* option = "";
};
// How the shader for several textures finds its picture: a first coordinate of 4.25 gives
// floor(4.75 * 0.5) = 2 and 4.25 - 4 = 0.25, so u_texture2 is read at 0.25. Coordinates may
// overshoot their texture by less than a half before they count as another one's. The fragment
// shader compares with 0.5, 1.5 and 2.5, since interpolated numbers may be slightly off.
static const BuiltIn BuiltIns[] = {
    {Shader::Normal, "void main() { gl_FragColor = v_color * texture2D(u_texture, v_texCoord); }"},
    {Shader::Gray, R"(varying float v_texture, v_gray;
uniform sampler2D u_texture1, u_texture2, u_texture3;
void main() {
    vec4 c = v_texture < 0.5 ? texture2D(u_texture, v_texCoord)
           : v_texture < 1.5 ? texture2D(u_texture1, v_texCoord)
           : v_texture < 2.5 ? texture2D(u_texture2, v_texCoord)
                             : texture2D(u_texture3, v_texCoord);
    float gray = dot(c.rgb, vec3(0.299, 0.587, 0.114));
    gl_FragColor = v_gray < 0.5 ? v_color * c : v_color.a * vec4(vec3(gray), c.a);
})",
     "#define SEVERAL"},
    {Shader::Solid, "void main() { gl_FragColor = v_color; }"},
    {Shader::AlphaTest, R"(uniform vec3 u_threshold;
void main() {
    vec4 c = v_color * texture2D(u_texture, v_texCoord);
    if (c.a <= u_threshold.x) discard;
    gl_FragColor = c;
})"},
};

// Returns 0 on failure, after logging the reason, of which at most 511 characters are kept.
static GLuint compile(GLenum kind, const char* source) {
    const GLuint shader = glCreateShader(kind);
    glShaderSource(shader, 1, &source, nullptr);
    glCompileShader(shader);
    GLint compiled = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &compiled);
    if (compiled) return shader;
    char reason[512] = "";
    glGetShaderInfoLog(shader, sizeof reason, nullptr, reason);
    log("shader does not compile: %s", reason);
    glDeleteShader(shader);
    return 0;
}

static GLuint link(GLuint vertex, GLuint fragment) {
    const GLuint program = glCreateProgram();
    glAttachShader(program, vertex);
    glAttachShader(program, fragment);
    // Places take effect only when the program is linked, so they are bound before. All programs
    // share them, and the same vertex layout fits each.
    glBindAttribLocation(program, 0, "a_position");
    glBindAttribLocation(program, 1, "a_color");
    glBindAttribLocation(program, 2, "a_texCoord");
    glLinkProgram(program);
    GLint linked = 0;
    glGetProgramiv(program, GL_LINK_STATUS, &linked);
    if (linked) return program;
    char reason[512] = "";
    glGetProgramInfoLog(program, sizeof reason, nullptr, reason);
    log("shader does not link: %s", reason);
    glDeleteProgram(program);
    return 0;
}

Shader* Shader::create(const char* vertexSource, const char* fragmentSource) {
    auto* shader = autorelease(new Shader);
    shader->m_vertexSource = vertexSource && *vertexSource ? vertexSource : VertexSource;
    shader->m_fragmentSource = fragmentSource;
    // While gl::ready is false, nothing is compiled and the shader is returned unbuilt. Otherwise
    // a failed build gives null.
    return !gl::ready || shader->build() ? shader : nullptr;
}

bool Shader::build() {
    const GLuint vertex = compile(GL_VERTEX_SHADER, m_vertexSource.c_str());
    const GLuint fragment = compile(GL_FRAGMENT_SHADER, m_fragmentSource.c_str());
    m_id = vertex && fragment ? link(vertex, fragment) : 0;
    // GL ignores a 0 here, and keeps a shader that is attached to a program until the program
    // goes.
    glDeleteShader(vertex);
    glDeleteShader(fragment);
    if (!m_id) return false;
    m_matrix = glGetUniformLocation(m_id, "u_matrix");
    // glUniform calls go to the program in use, so this must come first. The program stays in use
    // afterwards.
    glUseProgram(m_id);
    // Sampler i reads texture unit i. A linked program's uniforms start at 0, so u_texture needs
    // no call.
    for (int i = 1; i <= 3; ++i)  // uniforms that the shader lacks are ignored
        glUniform1i(glGetUniformLocation(m_id, ("u_texture" + std::to_string(i)).c_str()), i);
    // Brings back the values from setUniform, as a new program knows none of them.
    for (const auto& [name, value] : m_uniforms)
        glUniform3f(glGetUniformLocation(m_id, name.c_str()), value[0], value[1], value[2]);
    return true;
}

Shader::~Shader() {
    if (m_id) glDeleteProgram(m_id);
}

u32 Shader::id() {
    if (m_id.isLost()) build();
    return m_id;
}

void Shader::setUniform(const char* name, float x, float y, float z) {
    // Stored before id is called, so that a build there already includes the value, and later ones
    // do too.
    m_uniforms[name] = {x, y, z};
    if (!id()) return;
    glUseProgram(m_id);
    glUniform3f(glGetUniformLocation(m_id, name), x, y, z);
}

ShaderCache* ShaderCache::instance() {
    // Never deleted, so the cached shaders are not destroyed when the program exits.
    static auto* cache = new ShaderCache;
    return cache;
}

Shader* ShaderCache::get(const std::string& name) {
    if (const auto found = m_shaders.find(name); found != m_shaders.end()) return found->second;
    for (const BuiltIn& shader : BuiltIns)
        if (name == shader.name) {
            // VertexSource begins with a line break, which ends the #define in front of it. A
            // shader that fails to build is stored as null, and later calls return that null
            // without trying again.
            add(name, Shader::create((std::string(shader.option) + VertexSource).c_str(),
                                     (std::string(FragmentHead) + shader.main).c_str()));
            return m_shaders[name];
        }
    return nullptr;
}

void ShaderCache::add(const std::string& name, Shader* shader) { m_shaders[name] = shader; }

}  // namespace engine
