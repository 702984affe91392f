#include "driver/ui/job_pages/command_editor.h"

#include "base/text.h"
#include "driver/ui/frame/page.h"

namespace thermui {
namespace {

class CommandTextDialog : public Page {
 public:
  CommandTextDialog(PageData& data, std::u16string& text, size_t longest)
      : Page(data, 143, kSyntaxTopic), FText(text), FLongest(longest) {}

 private:
  static constexpr int kText = 101;
  static constexpr int kSyntaxTopic = 259;

  void Init() override {
    Controls().SetText(kText, FText);
    Controls().LimitText(kText, static_cast<int>(FLongest));
  }
  void Apply() override { FText = Controls().Text(kText).substr(0, FLongest); }

  std::u16string& FText;
  const size_t FLongest;
};

}  // namespace

bool CheckCommandPath(Window& window, std::u16string_view path, size_t longest) {
  if (path.size() <= longest && base::DecodeBytes(base::EncodeBytes(path)) == path) return true;
  window.ShowMessage(FillIn(Translate("The path of a command file must have at most %d characters, "
                                      "all of them from the Western European character set."),
                            {Decimal(static_cast<int64_t>(longest))}),
                     Translate("Error"), MessageIcon::Error);
  return false;
}

void ChooseCommandFile(Window& window, int edit, size_t longest) {
  const std::optional<std::u16string> path = ChooseAnyFile(window);
  if (path && CheckCommandPath(window, *path, longest)) window.SetText(edit, *path);
}

void EditCustomCommandText(PageData& data, Window& window, int edit, size_t longest) {
  std::u16string text = window.Text(edit);
  if (CommandTextDialog(data, text, longest).ShowModal(window) == kOk) window.SetText(edit, text);
}

}  // namespace thermui
