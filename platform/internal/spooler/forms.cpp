#include <algorithm>
#include <vector>

#include "platform/internal/spooler/built_in_forms.h"
#include "platform/internal/spooler/open_printer.h"
#include "platform/internal/store/info_buffer.h"
#include "platform/internal/store/print_keys.h"
#include "platform/names.h"
#include "platform/registry.h"
#include "platform/spooler.h"

namespace platform {
namespace {

constexpr uint32_t kBuiltIn = 1;

// As it is stored for an added form.
struct FormRecord {
  uint32_t Order;
  uint32_t Flags;
  int32_t Width, Height;
  int32_t Left, Top, Right, Bottom;
};

struct Form {
  std::u16string Name;
  FormRecord Data;
};

// The added forms in the order in which they were added.
std::vector<Form> AddedForms() {
  std::vector<Form> forms;
  for (std::u16string& name : RegistrySubkeys(FormsKey())) {
    const auto value = ReadRegistry(FormsKey() + u'\\' + name, u"Data");
    if (!value || value->Data.size() != sizeof(FormRecord)) continue;
    Form form{std::move(name), {}};
    std::memcpy(&form.Data, value->Data.data(), sizeof form.Data);
    forms.push_back(std::move(form));
  }
  std::stable_sort(forms.begin(), forms.end(),
                   [](const Form& a, const Form& b) { return a.Data.Order < b.Data.Order; });
  return forms;
}

std::vector<Form> AllForms() {
  constexpr int32_t kPerTenth = 100;  // thousandths of a millimetre
  std::vector<Form> forms;
  for (const BuiltInForm& form : kBuiltInForms) {
    const int32_t width = form.Width * kPerTenth;
    const int32_t height = form.Height * kPerTenth;
    forms.push_back({form.Name, {0, kBuiltIn, width, height, 0, 0, width, height}});
  }
  for (Form& form : AddedForms()) forms.push_back(std::move(form));
  return forms;
}

}  // namespace

bool EnumFormsW(Handle printer, uint32_t level, void* buffer, uint32_t size, uint32_t* needed,
                uint32_t* returned) {
  if (returned) *returned = 0;
  if (!FindOpenPrinter(printer)) return false;
  if (level != 1) return Fail(ERROR_INVALID_LEVEL);
  const std::vector<Form> forms = AllForms();
  auto out = InfoBuffer::For<FORM_INFO_1>(buffer, size, forms.size());
  for (size_t i = 0; i < forms.size(); ++i) {
    const FormRecord& data = forms[i].Data;
    out.Put(i, FORM_INFO_1{data.Flags,
                           out.Text(forms[i].Name),
                           {data.Width, data.Height},
                           {data.Left, data.Top, data.Right, data.Bottom}});
  }
  if (!out.Finish(needed)) return false;
  if (returned) *returned = static_cast<uint32_t>(forms.size());
  return true;
}

bool AddFormW(Handle printer, const FORM_INFO_1& form) {
  if (!FindOpenPrinter(printer)) return false;
  const std::u16string_view name = View(form.pName);
  if (!IsStorableName(name)) return Fail(ERROR_INVALID_FORM_NAME);
  if (form.Size.cx <= 0 || form.Size.cy <= 0 || form.Flags == kBuiltIn)
    return Fail(ERROR_INVALID_PARAMETER);
  const std::vector<Form> forms = AllForms();
  if (std::any_of(forms.begin(), forms.end(),
                  [&](const Form& f) { return SameName(f.Name, name); }))
    return Fail(ERROR_ALREADY_EXISTS);
  const auto& area = form.ImageableArea;
  const FormRecord record{forms.back().Data.Order + 1,
                          form.Flags,
                          form.Size.cx,
                          form.Size.cy,
                          area.left,
                          area.top,
                          area.right,
                          area.bottom};
  const uint32_t result = WriteRegistry(FormsKey() + u'\\' + std::u16string(name), u"Data",
                                        RegistryValue::Binary(&record, sizeof record));
  return result == ERROR_SUCCESS || Fail(result);
}

bool DeleteFormW(Handle printer, const char16_t* name) {
  if (!FindOpenPrinter(printer)) return false;
  if (!IsStorableName(View(name))) return Fail(ERROR_INVALID_FORM_NAME);
  const uint32_t result = DeleteRegistryKey(FormsKey() + u'\\' + name);
  return result == ERROR_SUCCESS || Fail(ERROR_INVALID_FORM_NAME);
}

}  // namespace platform
