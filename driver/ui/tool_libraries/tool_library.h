// Loads a tool library: a shared library by somebody else that offers printer commands. Its C entry
// points all return an int32_t, and their texts are UTF-16:
//   Init(0, language, "", printer) or InitEx(0, language, "", printer, parameter): 0 on success
//   GetGroupCount()
//   GetFunctionDescriptions(buffer, size): the names, separated by ';'
//   GetFunctionGroup(name, buffer, size), GetFunctionDescription(name, buffer, size)
//   FunctionNeedsInput(name, int32_t* kind)
//   Execute(window, name, input): 0 on success; the window is a QWidget
//   GetErrorDescription(code, buffer, size)
//   Cleanup()
// The functions that fill a buffer return the size that they need when they are called without one.
#pragma once

#include <filesystem>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace thermui {

class ToolLibrary;

enum class ToolInput : int32_t { None, Text, File };

struct ToolFunction {
  const ToolLibrary* Library;
  std::u16string Name;
  std::u16string Group;
  std::u16string Description;
  ToolInput Input;
};

class ToolLibrary {
 public:
  using Report = std::function<void(const std::u16string& message)>;

  // Loads the library and calls its Init. On failure, reports each fault and returns null.
  static std::unique_ptr<ToolLibrary> Open(const std::filesystem::path& file, int languageId,
                                           const std::u16string& printer,
                                           const std::u16string& parameter, const Report& report);
  ToolLibrary(const ToolLibrary&) = delete;
  ToolLibrary& operator=(const ToolLibrary&) = delete;
  ~ToolLibrary();

  std::vector<ToolFunction> Functions() const;

  // Executes a command. Returns the library's error text, or nullopt on success.
  std::optional<std::u16string> Execute(void* window, const ToolFunction& function,
                                        const std::u16string& input) const;

 private:
  explicit ToolLibrary(void* module) : FModule(module) {}

  bool Has(const char* entryPoint) const;
  bool IsComplete(const Report& report) const;
  template <typename... Arguments>
  int32_t Call(const char* entryPoint, Arguments... arguments) const;
  template <typename... Arguments>
  std::u16string AskText(const char* entryPoint, Arguments... arguments) const;

  void* const FModule;
  bool FIsStarted = false;
};

}  // namespace thermui
