// A window of the driver as its pages see it: controls that are addressed by number. A control that
// the window lacks reads as 0, false or empty, and changing it does nothing.
#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace thermui {

inline constexpr int kOk = 1;  // these three also number a dialog's buttons
inline constexpr int kCancel = 2;
inline constexpr int kHelp = 9;
inline constexpr int kNoTemplate = -1;

// Sent to a page of a sheet when the user leaves it, and when the sheet ends with OK.
inline constexpr int kApplyCommand = 1002;

// What the user has done to a control. Changes that code makes are never reported.
enum class Notification {
  Clicked,
  SelectionChanged,
  DoubleClicked,
  TextChanged,
  FocusLost,
  Scrolled
};

enum class MessageIcon { Information, Warning, Error };

struct FileChoice {
  std::u16string Filter;          // "Settings (*.drs);;All files (*)"
  std::u16string Extension = {};  // added to a new file name without an extension
  bool ForSaving = false;
};

enum class Bitmap {
  None = 0,
  AboutBanner = 10102,
  Portrait = 10103,
  RotatedLandscape = 10104,
  RotatedPortrait = 10105,
  Landscape = 10106,
  DitherDetail = 10107,
  DitherScanned = 10108,
  DitherSmooth = 10109,
  DitherNone = 10110,
};

struct PictureText {
  int32_t X = 0;  // pixels from the picture's top left corner
  int32_t Y = 0;
  uint32_t Format = 0;  // 1 centred, 2 right-aligned, 4 in the middle, 8 at the bottom, 16 wrapped
  uint32_t Color = 0;   // red in the low byte
  std::u16string Text;
};

struct Picture {
  Bitmap Drawing = Bitmap::None;
  std::string File = {};  // a host path; if set, replaces the drawing
  std::vector<PictureText> Texts = {};
};

struct FontChoice {
  std::u16string Face;
  int32_t Height = 0;        // pixels, like the width
  int32_t AverageWidth = 0;  // 0: the font's natural width
  bool IsBold = false;
  bool IsItalic = false;
  bool IsFixedPitch = false;
};

class Window;

// Receives a window's events and so implements its behaviour. All calls come on the window's
// thread.
class WindowHandler {
 public:
  virtual ~WindowHandler() = default;

  // Called before the window is first shown. When it returns false, the window is closed and no
  // other call follows.
  virtual bool Open(Window& window) = 0;
  virtual void Command(int control, Notification notification) = 0;
  // Called when the window is about to be destroyed.
  virtual void Close() = 0;
};

class Window {
 public:
  virtual bool Has(int control) const = 0;
  virtual bool IsEnabled(int control) const = 0;
  virtual void Enable(int control, bool enabled) = 0;
  virtual void Show(int control, bool shown) = 0;
  virtual void Focus(int control) = 0;

  // The control's text. Edits keep CR LF and control characters; a drop-down list returns its
  // selected item.
  virtual std::u16string Text(int control) const = 0;
  virtual void SetText(int control, std::u16string_view text) = 0;
  // Limits what the user can type, not what code can set.
  virtual void LimitText(int control, int length) = 0;

  // A number that the window keeps with a control for its handler.
  virtual int32_t Tag(int control) const = 0;
  virtual void SetTag(int control, int32_t tag) = 0;

  // Checking a radio button from code leaves the others of its group as they are.
  virtual bool IsChecked(int control) const = 0;
  virtual void SetChecked(int control, bool checked) = 0;

  // The next functions are for lists and drop-down lists. AddItem returns the new item's index and
  // does not select it.
  virtual void ClearItems(int control) = 0;
  virtual int AddItem(int control, std::u16string_view text, int32_t data = 0) = 0;
  virtual void RemoveItem(int control, int index) = 0;
  virtual int ItemCount(int control) const = 0;
  virtual std::u16string ItemText(int control, int index) const = 0;
  virtual int32_t ItemData(int control, int index) const = 0;
  // The index of the selected item, -1 for none. Select with an index out of range clears the
  // selection.
  virtual int Selection(int control) const = 0;
  virtual void Select(int control, int index) = 0;
  // For lists in which several items can be selected.
  virtual bool IsItemSelected(int control, int index) const = 0;
  virtual void SelectItem(int control, int index, bool selected) = 0;

  // The next functions are for sliders.
  virtual void SetRange(int control, int minimum, int maximum) = 0;
  virtual int RangeLength(int control) const = 0;
  virtual int Position(int control) const = 0;
  virtual void SetPosition(int control, int position) = 0;

  virtual void SetPicture(int control, const Picture& picture) = 0;
  // Sets the colour of a colour button, or the text colour of any other control. Red is the low
  // byte.
  virtual void SetColor(int control, uint32_t color) = 0;
  virtual void SetFont(int control, const FontChoice& choice) = 0;
  // Selects all of an edit's text and puts it on the clipboard.
  virtual void CopyText(int control) = 0;

  // Polls `isDue` while the window is open, and sends the command to the handler once it returns
  // true.
  virtual void SendWhen(int command, std::function<bool()> isDue) = 0;

  // Closes a dialog with this result; does nothing for a page of a sheet.
  virtual void End(int result) = 0;

  // The next functions show modal windows above this one. RunDialog returns the dialog's result, or
  // kNoTemplate.
  virtual int RunDialog(int templateNumber, WindowHandler& handler) = 0;
  virtual void ShowMessage(std::u16string_view text, std::u16string_view caption,
                           MessageIcon icon) = 0;
  virtual bool AskYesNo(std::u16string_view text, std::u16string_view caption) = 0;
  virtual std::optional<std::u16string> ChooseFile(const FileChoice& choice) = 0;
  virtual std::optional<uint32_t> ChooseColor(uint32_t color) = 0;

  // `page` is the host path of an HTML file. The help window closes with the sheet or dialog.
  virtual void ShowHelp(const std::string& page) = 0;
  virtual void OpenAddress(std::u16string_view address) = 0;
  // The QWidget, as a parent for the windows of other libraries.
  virtual void* NativeHandle() const = 0;
  // Shows the wait cursor. Calls nest, so each call with true needs one with false.
  virtual void SetBusy(bool busy) = 0;

 protected:
  ~Window() = default;
};

}  // namespace thermui
