#pragma once
#include "engine/GlName.h"
#include "engine/Ref.h"

namespace engine {

// A program of the graphics chip. Attributes: a_position 0, a_color 1, a_texCoord 2; sampler u_texture; matrix
// u_matrix.
class Shader : public Ref {
  public:
    static constexpr const char* Normal = "ShaderPositionTextureColor";
    // Nodes that have it are grey. It also draws the others that share a call with them, and several textures.
    static constexpr const char* Gray = "ShaderPositionTextureGray";
    static constexpr const char* Solid = "ShaderPositionColor";
    // Hides pixels with an alpha up to u_threshold.x.
    static constexpr const char* AlphaTest = "ShaderPositionTextureColorAlphaTest";

    // An empty vertex source means the usual one. Null if the shader can't be built; the log says why.
    static Shader* create(const char* vertexSource, const char* fragmentSource);
    ~Shader() override;
    void setUniform(const char* name, float x, float y, float z);
    u32 id();

  private:
    friend class Renderer;
    bool build();
    std::string m_vertexSource, m_fragmentSource;
    std::map<std::string, std::array<float, 3>> m_uniforms;
    gl::Name m_id;
    int m_matrix = -1;
};

class ShaderCache {
  public:
    static ShaderCache* instance();
    Shader* get(const std::string& name);  // null for an unknown name
    void add(const std::string& name, Shader* shader);

  private:
    std::map<std::string, Ptr<Shader>> m_shaders;
};

}  // namespace engine
