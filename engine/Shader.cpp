#include "engine/Shader.h"

namespace engine {

Shader* Shader::create(const char*, const char*) { return autorelease(new Shader); }
Shader::~Shader() = default;
void Shader::setUniform(const char*, float, float, float) {}

ShaderCache* ShaderCache::instance() {
    static auto* cache = new ShaderCache;
    return cache;
}
Shader* ShaderCache::get(const std::string& name) {
    const auto found = m_shaders.find(name);
    return found == m_shaders.end() ? nullptr : found->second.get();
}
void ShaderCache::add(const std::string& name, Shader* shader) { m_shaders[name] = shader; }

}  // namespace engine
