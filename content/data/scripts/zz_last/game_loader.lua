-- Runs first. Names the folders of the game's script packages in the order in which they load.
loadLuaDirs = { "common", "ui" }

-- What "reloadlua" loads again; files that didn't change are passed over.
reLoadLuaDirs = loadLuaDirs
