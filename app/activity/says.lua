-- What a page, or one of its views, tells a child that cannot read. It is said once.
return function(clip, text)
  return node { run = { PageLine = { clip = clip } }, voices = { [clip] = text } }
end
