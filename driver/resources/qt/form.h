// The widgets of a template in their layouts. A widget's object name is its control's number.
#pragma once

#include <QWidget>
#include <deque>
#include <functional>
#include <map>

#include "driver/resources/interface/window.h"
#include "driver/resources/qt/radio_group.h"
#include "driver/resources/templates/template.h"

class QAbstractButton;
class QGridLayout;
class QLabel;
class QLayout;

namespace thermui {

class Form : public QWidget {
 public:
  using Listener = std::function<void(int control, Notification notification)>;

  Form(const templates::Controls& content, Listener listener, QWidget* parent);
  ~Form() override;

  // The widget of a control; null when the control is missing or another kind of widget.
  template <typename Widget = QWidget>
  Widget* Find(int control) const {
    const auto found = FControls.find(control);
    return found == FControls.end() ? nullptr : dynamic_cast<Widget*>(found->second);
  }

  // Makes a button outside the form, such as a dialog's OK, one of its controls.
  void AddButton(int control, QAbstractButton* button);

 protected:
  bool eventFilter(QObject* watched, QEvent* event) override;

 private:
  QLayout* MakeLayout(const templates::Control& control, RadioGroup& radios);
  QGridLayout* MakeColumn(const templates::Controls& lines, RadioGroup& radios);
  QLayout* MakeGroup(const templates::Control& group);
  void PlaceRow(QGridLayout& grid, int row, int end, const templates::Controls& cells,
                RadioGroup& radios);
  void Place(QGridLayout& grid, int row, int column, int span, const templates::Control& control,
             RadioGroup& radios);
  QWidget* AddControl(const templates::Control& control, RadioGroup& radios);
  void Listen(int control, QWidget* widget);

  Listener FListener;
  std::map<int, QWidget*> FControls;
  std::deque<RadioGroup> FRadioGroups;
  QLabel* FLabelWithKey = nullptr;  // last label whose access key has no control yet
};

}  // namespace thermui
