#include "platform/library.h"

#include <dlfcn.h>

#include <filesystem>
#include <system_error>

#include "base/text.h"
#include "platform/files.h"
#include "platform/names.h"

namespace platform {
namespace {

std::filesystem::path FindLibrary(const std::u16string& name) {
  if (name.find_first_of(u"/\\") != name.npos) return NativePath(name);
  std::filesystem::path file = base::ToUtf8(name);
  if (SameName(base::ToUtf16(file.extension().native()), u".dll")) file.replace_extension();
  file = "lib" + file.string() + ".so";
  std::error_code error;
  const auto beside = std::filesystem::read_symlink("/proc/self/exe", error).parent_path() / file;
  if (std::filesystem::exists(beside, error)) return beside;
  Dl_info self{};
  dladdr(reinterpret_cast<void*>(&FindLibrary), &self);
  return std::filesystem::path(self.dli_fname).parent_path() / file;
}

}  // namespace

void* LoadFunction(const std::u16string& library, const char* function) {
  void* const module = dlopen(FindLibrary(library).c_str(), RTLD_NOW | RTLD_LOCAL | RTLD_NODELETE);
  return module ? dlsym(module, function) : nullptr;
}

}  // namespace platform
