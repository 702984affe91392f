// The base class of all pages and dialogs. A derived class can be shown as a page of a sheet or as
// a dialog.
#pragma once

#include "driver/resources/texts/strings.h"
#include "driver/ui/frame/controls.h"
#include "driver/ui/frame/page_data.h"

namespace thermui {

class Page : public WindowHandler {
 public:
  // If `helpTopic` is 0, the page has the help topic with the template's number.
  Page(PageData& data, int templateNumber, int helpTopic = 0);

  int TemplateNumber() const { return FTemplate; }
  // Returns the window with the page's controls. Valid only while the page is open.
  Window& Controls() const { return *FWindow; }

  // Shows the page as a dialog. Returns kOk, kCancel, or kNoTemplate when the resources lack its
  // template.
  int ShowModal(Window& owner) { return owner.RunDialog(FTemplate, *this); }

  bool Open(Window& window) final;
  // Handles OK, Cancel, Help, apply and reload, and passes all other commands to OnCommand.
  void Command(int control, Notification notification) override;
  void Close() override;

 protected:
  // Fills the controls.
  virtual void Init() = 0;
  // Shows the settings again after an import.
  virtual void Reload() { Init(); }
  // Stores the controls. Called each time that the user leaves the page.
  virtual void Apply() {}
  // Called for a dialog's OK button. If it returns false, the dialog stays open.
  virtual bool Accept();
  virtual void OnCommand(int /*control*/, Notification) {}

  PageData& Data() const { return FData; }
  DriverDevMode& DevMode() const { return FData.DevMode; }
  PrinterModel& Model() const { return *FData.Model; }
  int32_t Param(int number) const { return FData.Param(number); }
  void SetParam(int number, int32_t value) const { FData.SetParam(number, value); }
  int32_t Capability(int number) const { return FData.Capability(number); }
  int Family() const { return FData.Family(); }

  // Shows a resource string in a message box with the caption "Error".
  void ShowError(int text) const;
  // Returns true for ERROR_SUCCESS. For any other result of storing data, shows a message and
  // returns false.
  bool CheckStored(uint32_t result) const;

 private:
  PageData& FData;
  const int FTemplate;
  const int FHelpTopic;
  Window* FWindow = nullptr;
  Page* FCovered = nullptr;  // the open page that this dialog covers
};

}  // namespace thermui
