#include "tests/support/Sanitizers.h"

#include <dlfcn.h>
#include <gtest/gtest.h>
#include <link.h>

#include <cstring>
#include <fstream>
#include <map>
#include <span>
#include <vector>

// The address sanitizer misreads thread-local memory of libraries that are opened late, such as graphics drivers. Then
// its leak check crashes now and then.
// leak check then crashes by chance.
extern "C" const char* __asan_default_options() { return "intercept_tls_get_addr=0"; }

// Java and the drawing driver free their memory only when the process ends.
extern "C" const char* __lsan_default_suppressions() { return "leak:libjvm.so\nleak:libgallium\n"; }

// Called for each fault. Tests that allow overflows go on.
extern "C" void __ubsan_on_report() {
    if (!sanitizers::allowOverflow) ADD_FAILURE() << "undefined behaviour";
}

// ---- the memory that the leak check reads

namespace {

using Segments = std::vector<ElfW(Phdr)>;
using Told = int (*)(dl_phdr_info* module, size_t size, void* data);

std::map<ElfW(Addr), Segments>* s_segments;  // for modules with notes of the sanitizer

// Returns zeros if the file can't be read.
template <class T>
std::vector<T> readAt(std::ifstream& file, size_t offset, size_t count) {
    std::vector<T> found(count);
    file.seekg(offset).read(reinterpret_cast<char*>(found.data()), count * sizeof(T));
    return found;
}

// The places of variables in a section. The sanitizer's notes have no names, so they are left out.
Segments variables(std::ifstream& file, const ElfW(Shdr) & data, std::span<const ElfW(Shdr)> sections) {
    Segments found;
    for (const ElfW(Shdr) & section : sections) {
        if (section.sh_type != SHT_SYMTAB) continue;
        for (const ElfW(Sym) & symbol :
             readAt<ElfW(Sym)>(file, section.sh_offset, section.sh_size / sizeof(ElfW(Sym)))) {
            if (ELF64_ST_TYPE(symbol.st_info) != STT_OBJECT || symbol.st_shndx != &data - sections.data()) continue;
            ElfW(Phdr) variable{};
            variable.p_type = PT_LOAD;
            variable.p_flags = PF_R | PF_W;
            variable.p_vaddr = symbol.st_value;
            variable.p_memsz = symbol.st_size;
            found.push_back(variable);
        }
    }
    return found;
}

int leaveNotesOut(dl_phdr_info* module, size_t, void*) {
    constexpr size_t Much = 1 << 20;
    if (strstr(module->dlpi_name, "san.so")) {  // the sanitizer's own memory holds no pointers that count
        Segments segments(module->dlpi_phdr, module->dlpi_phdr + module->dlpi_phnum);
        std::erase_if(segments,
                      [](const ElfW(Phdr) & segment) { return segment.p_type == PT_LOAD && segment.p_flags & PF_W; });
        (*s_segments)[module->dlpi_addr] = segments;
        return 0;
    }
    std::ifstream file(*module->dlpi_name ? module->dlpi_name : "/proc/self/exe");
    const ElfW(Ehdr) head = readAt<ElfW(Ehdr)>(file, 0, 1)[0];
    const auto sections = readAt<ElfW(Shdr)>(file, head.e_shoff, head.e_shnum);
    for (const ElfW(Shdr) & data : sections) {
        if (data.sh_type != SHT_PROGBITS || !(data.sh_flags & SHF_WRITE) || data.sh_size < Much) continue;
        Segments segments = variables(file, data, sections);
        if (segments.empty()) continue;  // the module has no names of variables
        for (ElfW(Phdr) segment : std::span(module->dlpi_phdr, module->dlpi_phnum)) {
            const ElfW(Addr) end = segment.p_vaddr + segment.p_memsz, dataEnd = data.sh_addr + data.sh_size;
            if (segment.p_type == PT_LOAD && segment.p_vaddr <= data.sh_addr && dataEnd <= end) {
                segment.p_memsz = data.sh_addr - segment.p_vaddr;
                segments.push_back(segment);
                segment.p_vaddr = dataEnd;
                segment.p_memsz = end - dataEnd;
            }
            segments.push_back(segment);
        }
        (*s_segments)[module->dlpi_addr] = segments;
    }
    return 0;
}

struct Listener {
    Told tell;
    void* data;
};

int tellVariables(dl_phdr_info* module, size_t size, void* data) {
    const auto* listener = static_cast<Listener*>(data);
    dl_phdr_info shown = *module;
    if (const auto found = s_segments->find(module->dlpi_addr); found != s_segments->end()) {
        shown.dlpi_phdr = found->second.data();
        shown.dlpi_phnum = ElfW(Half)(found->second.size());
    }
    return listener->tell(&shown, size, listener->data);
}

}  // namespace

void quickenLeakChecks() {
    s_segments = new std::map<ElfW(Addr), Segments>;
    dl_iterate_phdr(leaveNotesOut, nullptr);
}

// Replaces the system's function, which the leak check asks where variables are. It is called before the sanitizers are
// ready.
extern "C" __attribute__((no_sanitize("address", "undefined"))) int dl_iterate_phdr(Told tell, void* data) {
    static int (*real)(Told, void*);
    if (!real) real = reinterpret_cast<int (*)(Told, void*)>(dlsym(RTLD_NEXT, "dl_iterate_phdr"));
    if (!s_segments) return real(tell, data);
    Listener listener{tell, data};
    return real(tellVariables, &listener);
}
