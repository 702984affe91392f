// A line edit whose value is either typed or comes from a data source, with the buttons that create
// and remove the link.
#pragma once

#include <QWidget>
#include <functional>

class QLabel;
class QLineEdit;
class QToolButton;

namespace orv {

class TzelDatalink;

class TLinkEdit : public QWidget {
 public:
  // Takes ownership of `edit`. The two texts are translation keys.
  TLinkEdit(QLineEdit* edit, const char* placeholder, const char* buttonHint);

  QLineEdit& Edit() const { return *FEdit; }

  // Shows the text and the name of the link's source, or `ownText` when the link has none.
  void SetDisplayDatalinkValue(const TzelDatalink& link, const QString& ownText);

  // Whether the user can type a value, and whether the user can create a link. Changes of these two
  // take effect with the next call of SetDisplayDatalinkValue.
  bool CanType = true;
  bool CanLink = true;
  std::function<void()> OnLink;
  std::function<void()> OnRemoveLink;

 private:
  QLineEdit* FEdit;
  QToolButton* FLink;
  QToolButton* FRemove;
  QLabel* FSource;
};

bool HasSource(const TzelDatalink& link);

}  // namespace orv
