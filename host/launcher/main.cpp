// orvlabel: designs labels and prints them.
//
// Loading Qt and the suite's libraries takes far longer than handing a file to a program that runs
// already. So the host is a library, which is loaded only when this is the first instance.
#include <dlfcn.h>

#include <iostream>

#include "host/launcher/host_entry.h"
#include "host/launcher/single_instance.h"

namespace {

decltype(&RunOrvlabel) LoadHost() {
  const std::filesystem::path file =
      std::filesystem::read_symlink("/proc/self/exe").replace_filename("libOrvHost.so");
  void* const library = dlopen(file.c_str(), RTLD_LAZY | RTLD_LOCAL | RTLD_NODELETE);
  void* const entry = library ? dlsym(library, "RunOrvlabel") : nullptr;
  if (!entry) throw std::runtime_error(dlerror());
  return reinterpret_cast<decltype(&RunOrvlabel)>(entry);
}

}  // namespace

int main(int argc, char** argv) {
  try {
    orv::TSingleInstance instance({argv + 1, argv + argc});
    if (!instance.IsFirst()) return 0;
    const int socket = instance.Listen();
    return LoadHost()(argc, argv, socket, [&] { instance.MakeWay(); });
  } catch (const std::exception& error) {
    std::cerr << "orvlabel: " << error.what() << '\n';
    return 1;
  }
}
