/*
 * Hands out one shared object, built on the first call of Instance and kept until the program
 * ends. The other operations pass their own name to Unbuilt and change neither the keys nor the
 * two buffers.
 */
#include "Classes/Logic/Mivak.h"

#include "engine/Log.h"

Mivak* Mivak::Instance() {
    static Mivak shared;
    return &shared;
}
void Mivak::Release() { Unbuilt("Mivak::Release"); }
Mivak::Mivak() {}
void Mivak::InitializeK(const char*, u32) { Unbuilt("Mivak::InitializeK"); }
void Mivak::EMivak(const char*, u32) { Unbuilt("Mivak::EMivak"); }
void Mivak::DMivak(const char*, u32) { Unbuilt("Mivak::DMivak"); }
std::string Mivak::GetCiphertextInBinary() const { return Unbuilt("Mivak::GetCiphertextInBinary"); }
std::string Mivak::GetCiphertextInHex() const { return Unbuilt("Mivak::GetCiphertextInHex"); }
void Mivak::Encipher(char*, size_t) { Unbuilt("Mivak::Encipher"); }
void Mivak::Decipher(char*, size_t) { Unbuilt("Mivak::Decipher"); }
