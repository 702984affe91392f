// A field for the name of an uploaded label. It stores three names: for older printers, for newer
// ones, and for the database.
#pragma once

#include <QLineEdit>
#include <array>

namespace orv {

class TFileNameEdit : public QLineEdit {
 public:
  enum TKind { kShort, kLong, kDatabase };

  TFileNameEdit();

  void SetNames(const QString& standaloneName, const QString& databaseName);
  // Shows the name that fits: for the database, or for a printer with or without long names.
  void Choose(bool printerTakesLongNames, bool isForDatabase);
  const QString& Name(TKind kind) const { return FNames[kind]; }

 protected:
  void keyPressEvent(QKeyEvent* event) override;

 private:
  void ShowName();

  std::array<QString, 3> FNames;
  TKind FKind = kShort;
  bool FTakesLongNames = false;
};

}  // namespace orv
