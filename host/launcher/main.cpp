// orvlabel: designs labels and prints them.
//
// Loading Qt and the suite's libraries takes far longer than handing a file to a program that runs
// already. So the host is a library, which is loaded only when this is the first instance.
#include <dlfcn.h>

#include <iostream>

#include "host/launcher/host_entry.h"
#include "host/launcher/single_instance.h"

namespace {

// Returns a function of the host's library.
template <class TFunction>
TFunction* FromHost(const char* name) {
  const std::filesystem::path file =
      std::filesystem::read_symlink("/proc/self/exe").replace_filename("libOrvHost.so");
  void* const library = dlopen(file.c_str(), RTLD_LAZY | RTLD_LOCAL | RTLD_NODELETE);
  void* const function = library ? dlsym(library, name) : nullptr;
  if (!function) throw std::runtime_error(dlerror());
  return reinterpret_cast<TFunction*>(function);
}

int Run(int argc, char** argv) {
  std::optional<orv::TSingleInstance> instance;
  int socket = -1;
  try {
    instance.emplace(std::vector<std::string>(argv + 1, argv + argc));
    if (!instance->IsFirst()) return 0;
    socket = instance->Listen();
  } catch (const std::exception& error) {
    std::cerr << "orvlabel: " << error.what() << std::endl;
    FromHost<decltype(ShowStartError)>("ShowStartError")(argc, argv, error);
    return 1;
  }
  return FromHost<decltype(RunOrvlabel)>("RunOrvlabel")(argc, argv, socket,
                                                        [&] { instance->MakeWay(); });
}

}  // namespace

int main(int argc, char** argv) {
  try {
    return Run(argc, argv);
  } catch (const std::exception& error) {
    std::cerr << "orvlabel: " << error.what() << '\n';
    return 1;
  }
}
