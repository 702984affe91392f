// One page of the ribbon: its groups side by side. When they do not fit, they fold from the right.
#pragma once

#include <QPointer>
#include <QWidget>

#include "packages/framework/ribbon/tool_bar.h"

namespace orv {

class ZELCOREPLUGINFRAMEWORK_EXPORT TzelPage : public QWidget {
  Q_OBJECT

 public:
  // `caption` is the translation key of the tab's text.
  explicit TzelPage(const char* caption, QWidget* parent = nullptr);

  const char* Caption() const { return FCaption; }
  TzelToolBar& AddToolBar(const char* title);

  QSize sizeHint() const override;
  QSize minimumSizeHint() const override { return {0, sizeHint().height()}; }

  // The visual plug-in whose page it is; null for the host's own.
  QPointer<QObject> Plugin;

 protected:
  bool event(QEvent* event) override;
  void paintEvent(QPaintEvent* event) override;

 private:
  std::vector<TzelToolBar*> ShownToolBars() const;
  void Arrange();

  const char* FCaption;
};

}  // namespace orv
