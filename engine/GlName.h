#pragma once
#include "engine/Std.h"

namespace engine::gl {

inline int contexts = 0;  // OpenGL contexts so far; each takes its objects with it

// The name of an OpenGL object. It is 0 until the object is made, and again once its context is gone: code that makes
// an object at its first use thereby makes it anew.
class Name {
  public:
    Name(u32 name = 0) : m_name(name), m_context(contexts) {}
    operator u32() const { return m_context == contexts ? m_name : 0; }
    bool isLost() const { return m_context != contexts; }  // also if there was no context before

  private:
    u32 m_name;
    int m_context;
};

}  // namespace engine::gl
