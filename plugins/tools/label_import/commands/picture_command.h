// The pictures of a program: downloaded pictures, files in the folder "images" beside the program's
// folder, and the command "I" that places a picture. Each picture name results in one object.
#pragma once

#include "plugins/tools/label_import/program/conversion.h"

namespace orv {

class TzelPicture;

class TPictures {
 public:
  TPictures(TConversion& conversion, const QString& programFolder, double dotsPerInch);

  void TakeDownload(const QString& type, const QString& name, const QByteArray& data);
  // Adds a picture: I[:name;]x,y,rotation[,options];picture
  void Place(TCommandLine& line);
  // Executes the command "R name;picture", which replaces a picture for the next label of a job.
  // Returns false if the name is not that of a picture.
  bool Replace(TCommandLine line);
  // Links pictures to their sources. To be called at the end of the program, when the sources have
  // their last texts.
  void LinkToSources();

 private:
  struct TPlaced {
    TzelPicture* Picture;
    TObjectHead Head;
  };

  TzelPicture& Read(const QString& type, const QString& name, const QByteArray& data);
  // Finds a picture by its name. Logs an error and returns null when there is neither a download
  // nor a file.
  TzelPicture* Find(const QString& name);
  void SetSize(TzelPicture& picture) const;
  void Put(TzelPicture& picture, const TObjectHead& head, bool isInvisible);

  TConversion& FConversion;
  QString FParentFolder;
  double FDotsPerInch;
  QStringList FTypes;                       // in the order in which files are looked for
  QHash<QString, TzelPicture*> FImageList;  // by the name in lower case
  // Key: name of the field; without pictures that follow a source.
  QHash<QString, TPlaced> FPlaced;
  std::vector<ShapePtr> FPutAside;  // replaced pictures, which a later label may show again
  std::vector<std::pair<TzelPicture*, TZWDeShapeBase*>> FLinks;
};

}  // namespace orv
