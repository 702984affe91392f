// The designer's first tab: ways to begin or open a label, the recent files, and the support.
#pragma once

#include <QWidget>

class QStackedWidget;

namespace orv {

class IZelHostAppInterface;
class TFilePreview;
class TRecentFiles;
class TWelcomeHeader;

class TWelcomePage : public QWidget {
 public:
  explicit TWelcomePage(IZelHostAppInterface& host, QWidget* parent = nullptr);

  // Updates the list of recent files. Must be called when the host's list has changed.
  void CreateRecentFileMenu();

 protected:
  void resizeEvent(QResizeEvent* event) override;
  void hideEvent(QHideEvent* event) override;

 private:
  QWidget* MakeStartPage();
  QWidget* MakeCommands();
  void ConnectRecentFiles();
  void ChooseTab(int tab);

  IZelHostAppInterface& FHost;
  TWelcomeHeader* FHeader;
  QStackedWidget* FPages;
  TRecentFiles* FRecentFiles;
  TFilePreview* FPreview;
};

}  // namespace orv
