// A tool library that writes its calls into the file "calls" of the root folder.
#include <cstdint>
#include <fstream>

#include "base/root_folder.h"
#include "base/text.h"

namespace {

int32_t Log(const std::u16string& call) {
  std::ofstream(base::RootFolder() / "calls", std::ios::app) << base::ToUtf8(call) << ';';
  return 0;
}

int32_t Answer(std::u16string_view text, char16_t* buffer, int32_t size) {
  if (buffer) text.copy(buffer, size);
  return static_cast<int32_t>(text.size());
}

}  // namespace

#pragma GCC visibility push(default)
extern "C" {

int32_t Init(intptr_t, uint16_t language, const char16_t*, const char16_t* printer) {
  return Log(base::ToUtf16("Init " + std::to_string(language) + ' ') + printer);
}
int32_t InitEx(intptr_t, uint16_t, const char16_t*, const char16_t*, const char16_t* parameter) {
  return std::u16string_view(parameter) == u"fail" ? 1 : Log(parameter);
}
int32_t GetGroupCount() {
  return 2;
}
int32_t GetFunctionDescriptions(char16_t* buffer, int32_t size) {
  return Answer(u"Reset;Upload;Feed", buffer, size);
}
int32_t GetFunctionGroup(const char16_t* name, char16_t* buffer, int32_t size) {
  return Answer(*name == u'U' ? u"Files" : u"Actions", buffer, size);
}
int32_t GetFunctionDescription(const char16_t* name, char16_t* buffer, int32_t size) {
  return Answer(std::u16string(u"About ").append(name), buffer, size);
}
int32_t FunctionNeedsInput(const char16_t* name, int32_t* kind) {
  *kind = *name == u'U' ? 2 : 0;
  return 0;
}
int32_t Execute(void*, const char16_t* name, const char16_t* input) {
  return *name == u'R' ? 7 : Log(std::u16string(name).append(input ? input : u" alone"));
}
int32_t GetErrorDescription(int32_t code, char16_t* buffer, int32_t size) {
  return Answer(base::ToUtf16("Fault " + std::to_string(code)), buffer, size);
}
int32_t Cleanup() {
  return Log(u"Cleanup");
}
}
#pragma GCC visibility pop
