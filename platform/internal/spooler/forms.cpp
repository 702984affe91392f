#include <algorithm>
#include <set>
#include <vector>

#include "platform/bulk_changes.h"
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

// A form that was added by a program, as it is stored in the registry.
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

// Returns the added forms in the order in which they were added.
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
  constexpr int32_t kPerTenth = 100;  // thousandths of a millimetre in a tenth
  std::vector<Form> forms;
  for (const BuiltInForm& form : kBuiltInForms) {
    const int32_t width = form.Width * kPerTenth;
    const int32_t height = form.Height * kPerTenth;
    forms.push_back({form.Name, {0, kBuiltIn, width, height, 0, 0, width, height}});
  }
  for (Form& form : AddedForms()) forms.push_back(std::move(form));
  return forms;
}

// Collects new forms and stores them all at once.
class NewForms {
 public:
  NewForms() {
    for (const Form& form : AllForms()) {
      FNames.insert(FoldName(form.Name));
      FLastOrder = form.Data.Order;
    }
  }

  uint32_t Add(const FORM_INFO_1& form) {
    const std::u16string_view name = View(form.pName);
    if (!IsStorableName(name)) return ERROR_INVALID_FORM_NAME;
    if (form.Size.cx <= 0 || form.Size.cy <= 0 || form.Flags == kBuiltIn)
      return ERROR_INVALID_PARAMETER;
    if (!FNames.insert(FoldName(name)).second) return ERROR_ALREADY_EXISTS;
    const auto& area = form.ImageableArea;
    const FormRecord record{++FLastOrder, form.Flags, form.Size.cx, form.Size.cy,
                            area.left,    area.top,   area.right,   area.bottom};
    FChange.Writes.push_back(
        {std::u16string(name), u"Data", RegistryValue::Binary(&record, sizeof record)});
    return ERROR_SUCCESS;
  }

  uint32_t Store() const { return ChangeRegistry(FormsKey(), FChange); }

 private:
  std::set<std::u16string> FNames;
  uint32_t FLastOrder = 0;
  RegistryChange FChange;
};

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
  NewForms added;
  uint32_t result = added.Add(form);
  if (result == ERROR_SUCCESS) result = added.Store();
  return result == ERROR_SUCCESS || Fail(result);
}

uint32_t AddFormsW(Handle printer, std::span<const FORM_INFO_1> forms) {
  if (!FindOpenPrinter(printer)) return GetLastError();
  NewForms added;
  for (const FORM_INFO_1& form : forms) added.Add(form);
  return added.Store();
}

bool DeleteFormW(Handle printer, const char16_t* name) {
  if (!FindOpenPrinter(printer)) return false;
  if (!IsStorableName(View(name))) return Fail(ERROR_INVALID_FORM_NAME);
  const uint32_t result = DeleteRegistryKey(FormsKey() + u'\\' + name);
  return result == ERROR_SUCCESS || Fail(ERROR_INVALID_FORM_NAME);
}

}  // namespace platform
