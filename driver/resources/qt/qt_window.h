// Implements Window with Qt: connects a form's widgets to the handler.
#pragma once

#include "driver/resources/interface/window.h"
#include "driver/resources/qt/form.h"

class QDialog;

namespace thermui {

class QtWindow final : public Window {
 public:
  // The form is a child of `parent` and must not be deleted before this window. `dialog` is the
  // dialog that End closes; null for a page of a sheet.
  QtWindow(const templates::Template& source, WindowHandler& handler, QWidget* parent,
           QDialog* dialog);
  QtWindow(const QtWindow&) = delete;
  QtWindow& operator=(const QtWindow&) = delete;
  ~QtWindow();

  Form& Widgets() const { return *FForm; }
  // Calls the handler's Open; false when the handler refuses to open the window.
  bool Open();
  // Sends a command to the handler. If the handler throws, shows the exception's text in a message
  // box.
  void Send(int control, Notification notification = Notification::Clicked);
  // Reports FocusLost for the edit in which the user is typing, as if the user had left it.
  void FinishTyping();

  bool Has(int control) const override;
  bool IsEnabled(int control) const override;
  void Enable(int control, bool enabled) override;
  void Show(int control, bool shown) override;
  void Focus(int control) override;
  std::u16string Text(int control) const override;
  void SetText(int control, std::u16string_view text) override;
  void LimitText(int control, int length) override;
  int32_t Tag(int control) const override;
  void SetTag(int control, int32_t tag) override;
  bool IsChecked(int control) const override;
  void SetChecked(int control, bool checked) override;
  void SetRange(int control, int minimum, int maximum) override;
  int RangeLength(int control) const override;
  int Position(int control) const override;
  void SetPosition(int control, int position) override;
  void SetPicture(int control, const Picture& picture) override;
  void SetColor(int control, uint32_t color) override;
  void SetFont(int control, const FontChoice& choice) override;
  void CopyText(int control) override;
  void SendWhen(int command, std::function<bool()> isDue) override;

  void ClearItems(int control) override;
  int AddItem(int control, std::u16string_view text, int32_t data) override;
  void RemoveItem(int control, int index) override;
  int ItemCount(int control) const override;
  std::u16string ItemText(int control, int index) const override;
  int32_t ItemData(int control, int index) const override;
  int Selection(int control) const override;
  void Select(int control, int index) override;
  bool IsItemSelected(int control, int index) const override;
  void SelectItem(int control, int index, bool selected) override;

  void End(int result) override;
  int RunDialog(int templateNumber, WindowHandler& handler) override;
  void ShowMessage(std::u16string_view text, std::u16string_view caption,
                   MessageIcon icon) override;
  bool AskYesNo(std::u16string_view text, std::u16string_view caption) override;
  std::optional<std::u16string> ChooseFile(const FileChoice& choice) override;
  std::optional<uint32_t> ChooseColor(uint32_t color) override;
  void ShowHelp(const std::string& page) override;
  void OpenAddress(std::u16string_view address) override;
  void* NativeHandle() const override { return static_cast<QWidget*>(FForm); }
  void SetBusy(bool busy) override;

 private:
  QVariant ItemValue(int control, int index, int role) const;

  WindowHandler& FHandler;
  QDialog* FDialog;
  Form* FForm;
  bool FIsOpen = false;
  std::map<int, int32_t> FTags;
};

}  // namespace thermui
