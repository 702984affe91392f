#include "driver/ui/tool_libraries/tool_library.h"

#include <dlfcn.h>

#include <algorithm>

#include "base/text.h"
#include "driver/resources/texts/strings.h"
#include "driver/ui/frame/controls.h"

namespace thermui {

std::unique_ptr<ToolLibrary> ToolLibrary::Open(const std::filesystem::path& file, int languageId,
                                               const std::u16string& printer,
                                               const std::u16string& parameter,
                                               const Report& report) {
  void* const module = dlopen(file.c_str(), RTLD_NOW | RTLD_LOCAL | RTLD_NODELETE);
  if (!module) {
    report(Translate("Loading Dll failed !!"));
    return nullptr;
  }
  std::unique_ptr<ToolLibrary> library(new ToolLibrary(module));
  if (!library->IsComplete(report)) return nullptr;
  const auto language = static_cast<uint16_t>(languageId);
  const bool extended = library->Has("InitEx") && (!parameter.empty() || !library->Has("Init"));
  const int32_t result =
      extended
          ? library->Call("InitEx", intptr_t{0}, language, u"", printer.c_str(), parameter.c_str())
          : library->Call("Init", intptr_t{0}, language, u"", printer.c_str());
  if (result != 0) {
    report(Translate("LibData.Init failed !!"));
    return nullptr;
  }
  library->FIsStarted = true;
  library->Call("GetGroupCount");
  return library;
}

ToolLibrary::~ToolLibrary() {
  if (FIsStarted) Call("Cleanup");
  dlclose(FModule);
}

std::vector<ToolFunction> ToolLibrary::Functions() const {
  std::vector<ToolFunction> functions;
  const std::u16string names = AskText("GetFunctionDescriptions");
  if (names.empty()) return functions;
  for (const std::u16string& name : SplitFields(names, u';')) {
    ToolFunction function{this, name, AskText("GetFunctionGroup", name.c_str()),
                          AskText("GetFunctionDescription", name.c_str()), ToolInput::None};
    Call("FunctionNeedsInput", name.c_str(), reinterpret_cast<int32_t*>(&function.Input));
    functions.push_back(std::move(function));
  }
  return functions;
}

std::optional<std::u16string> ToolLibrary::Execute(void* window, const ToolFunction& function,
                                                   const std::u16string& input) const {
  const int32_t error = Call("Execute", window, function.Name.c_str(),
                             function.Input == ToolInput::None ? nullptr : input.c_str());
  if (error == 0) return std::nullopt;
  constexpr int32_t kErrorSize = 1000;
  std::u16string text(kErrorSize, u'\0');
  Call("GetErrorDescription", error, text.data(), kErrorSize);
  return text.c_str();
}

bool ToolLibrary::Has(const char* entryPoint) const {
  return dlsym(FModule, entryPoint) != nullptr;
}

bool ToolLibrary::IsComplete(const Report& report) const {
  bool complete = Has("Init") || Has("InitEx");
  if (!complete) report(Translate("Searching 'Init' or 'InitEx' failed !!"));
  for (const char* name :
       {"GetFunctionDescriptions", "Execute", "Cleanup", "GetErrorDescription",
        "GetFunctionDescription", "GetFunctionGroup", "FunctionNeedsInput", "GetGroupCount"}) {
    if (Has(name)) continue;
    report(FillIn(Translate("Searching '%s' failed !!"), {base::ToUtf16(name)}));
    complete = false;
  }
  return complete;
}

template <typename... Arguments>
int32_t ToolLibrary::Call(const char* entryPoint, Arguments... arguments) const {
  return reinterpret_cast<int32_t (*)(Arguments...)>(dlsym(FModule, entryPoint))(arguments...);
}

template <typename... Arguments>
std::u16string ToolLibrary::AskText(const char* entryPoint, Arguments... arguments) const {
  constexpr int32_t kLongest = 1 << 20;
  char16_t* const noBuffer = nullptr;
  const int32_t size = std::clamp(Call(entryPoint, arguments..., noBuffer, 0), 0, kLongest);
  std::u16string text(size + 1, u'\0');  // the size may include the terminator or not
  Call(entryPoint, arguments..., text.data(), size);
  return text.c_str();
}

}  // namespace thermui
