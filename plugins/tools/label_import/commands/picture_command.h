// The pictures of a program: downloads, files in the folder "images" beside the program's folder,
// and the command "I" that places them. Each picture name makes one object.
#pragma once

#include "plugins/tools/label_import/program/conversion.h"

namespace orv {

class TzelPicture;

class TPictures {
 public:
  TPictures(TConversion& conversion, const QString& programFolder, double dotsPerInch);

  void TakeDownload(const QString& type, const QString& name, const QByteArray& data);
  // I[:name;]x,y,rotation[,options];picture
  void Place(TCommandLine& line);
  // At the end of the program, when the sources have their last texts.
  void LinkToSources();

 private:
  TzelPicture& Read(const QString& type, const QString& name, const QByteArray& data);
  // Null, with an error, when there is neither a download nor a file.
  TzelPicture* Find(const QString& name);
  void SetSize(TzelPicture& picture) const;

  TConversion& FConversion;
  QString FParentFolder;
  double FDotsPerInch;
  QStringList FTypes;                       // in the order in which files are looked for
  QHash<QString, TzelPicture*> FImageList;  // by the name in lower case
  std::vector<std::pair<TzelPicture*, TZWDeShapeBase*>> FLinks;
};

}  // namespace orv
